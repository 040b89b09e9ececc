/*
 * Lets battle code such as AttackOnShip call these methods on a Force, though each throws
 * NotImplementedException when reached. An instance method of Force that fits the call takes
 * precedence over the extension, so callers can stay as they are.
 */
namespace Zorvik;

// What battles ask of task forces until these answer by themselves.
static class ForceToCome
{
    public static void PrepareForBattle(this Force force) => throw new NotImplementedException();
    public static void TempDamageToShip(this Force force, int damagePoints, Ship ship) => throw new NotImplementedException();
    public static int ApplyTempDamage(this Force force) => throw new NotImplementedException();
    public static int CarrierSupportLightAA(this Force force) => throw new NotImplementedException();
    public static int ExternalAA(this Force force) => throw new NotImplementedException();
    public static bool DisplayedAsUndefined(this Force force) => throw new NotImplementedException();
    public static List<Ship> ShipsOfGivenClass<T>(this Force force, bool operative, bool observed) => throw new NotImplementedException();
}
