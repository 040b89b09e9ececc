namespace Zorvik;

// What is known of forces and strikes.
public static partial class Constants
{
    // Intelligence labels, level 0
    public const string L0 = "L0";
    public const string L0_Combat = "L0";
    public const string L0_Transport = "L0";

    // Intelligence labels, level 1
    public const string L1_Carrier = "L1 Carrier";
    public const string L1_Surface = "L1 Surface";
    public const string L1_Transport = "L1 Transport";
    public const string L1_Small = "L1 Small";
    public const string L1_Medium = "L1 Medium";
    public const string L1_Large = "L1 Large";
    public const string L1_Models_SingleEngined = "L1 Single Engined";
    public const string L1_Models_BiEngined = "L1 Bi Engined";
    public const string L1_Models_QuadriEngined = "L1 Quadri Engined";
    public const string L1_Models_Mixed = "L1 Mixed";

    // Intelligence labels, level 2
    public const string L2_1_2Carrier = "L2 1-2 Carrier";
    public const string L2_2_3Carrier = "L2 2-3 Carrier";
    public const string L2_3Carrier = "L2 3 Carrier";
    public const string L2_LargeSurface = "L2 Large Surface";
    public const string L2_MediumSurface = "L2 Medium Surface";
    public const string L2_SmallSurface = "L2 Small Surface";
    public const string L2_LargeTransport = "L2 Large Transport";
    public const string L2_MediumTransport = "L2 Medium Transport";
    public const string L2_SmallTransport = "L2 Small Transport";
    public const string L2_Size_Numbers = "L2 Size Numbers";
    public const string L2_Models = "L2 Models";

    // Intelligence labels, level 3
    public const string L3_1CVL = "L3 CVL";
    public const string L3_2CVL = "L3 CVL + CVL";
    public const string L3_3CVL = "L3 CVL + CVL + CVL";
    public const string L3_1CV = "L3 CV";
    public const string L3_2CV = "L3 CV + CV";
    public const string L3_CVCVL = "L3 CV + CVL";
    public const string L3_2CVCVL = "L3 CV +  CV + CVL";
    public const string L3_2CV2CVL = "L3 CV + CV + CVL + CVL";
    public const string L3_LargeBB = "L3 Large BB";
    public const string L3_MediumBB = "L3 Medium BB";
    public const string L3_LargeCA = "L3 Large CA";
    public const string L3_MediumCA = "L3 Medium CA";
    public const string L3_SmallCA = "L3 Small CA";
    public const string L3_MediumDD = "L3 Medium DD";
    public const string L3_SmallDD = "L3 Small DD";
    public const string L3_TransportA = "L3 Transport A";
    public const string L3_TransportB = "L3 Transport B";
    public const string L3_TransportC = "L3 Transport C";
    public const string L3_TransportD = "L3 Transport D";
    public const string L3_Sub = "L3 Sub";
    public const string L3 = "L3";

    // Intelligence label, level 4
    public const string L4 = "L4";

    // Dummy marker
    public const string DUMMY = "Dummy";

    // Location states
    public const string Force_Located = "Located";
    public const string Force_RoughtlyLocated = "RoughlyLocated";
    public const string Force_NotLocated = "NotLocated";

    // Search chits
    public const string Chit_Blank = "Blank";
    public const string Chit_PBY = "PBY";

    // Search results
    public const string Search_Success = "SearchAttempt_Success";
    public const string Search_Failed = "SearchAttempt_Failed";

    // Detection results
    public const string Detection_OK = "Detection_OK";
    public const string Detection_Partial = "Detection_Partial";
    public const string Detection_KO = "Detection_KO";

    // Strike contact results
    public const string ContactAttempt_Successful = "SuccessFulContact";
    public const string ContactAttempt_Failed = "FailedToContact";
    public const string ContactAttempt_WrongTarget = "WrongTarget";

    // Intelligence log keys
    public const string Intelligence_Located = "Log_Intelligence_Located";
    public const string Intelligence_Gain = "Log_Intelligence_Gain";
    public const string Intelligence_Loss = "Log_Intelligence_Loss";
    public const string Intelligence_Near = "Log_Intelligence_Near";
    public const string Intelligence_Arrival = "Log_Intelligence_Arrival";
    public const string Intelligence_Dummy = "Log_Intelligence_Dummy";
}
