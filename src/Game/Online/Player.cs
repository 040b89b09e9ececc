using System.Text.Json;

namespace Zorvik;

/// <summary>A person at one of the two devices of a game.</summary>
public partial class Player
{
    public SideType side;

    /// <summary>The player has put the finished game away.</summary>
    public bool archived;

    /// <summary>The first turn waits until the player has placed his forces.</summary>
    public bool isPlacing;
    public User user = new();

    public string email => user.email;

    /// <summary>As others see it.</summary>
    public string name => user.DisplayName();

    public string cloudID => user.cloudID;
}

/// <summary>A player's account.</summary>
public partial class User
{
    public string email = "";
    public string name = "";

    /// <summary>The account's identifier at the identity service; empty for none.</summary>
    public string cloudID = "";

    /// <summary>Tells accounts of one name apart, from 1.</summary>
    public int occurence;

    /// <summary>The number that tells a new account from those of the same name: the first that none of them has.</summary>
    /// <param name="namesakes">In the order of their numbers.</param>
    public static int FreeOccurence(List<User> namesakes)
    {
        int number = 0;
        while (number < namesakes.Count && namesakes[number].occurence <= number) number++;
        return number;
    }

    public User Clone() => (User)MemberwiseClone();

    public string REST_PostPayLoad(bool withHeaders) =>
        CloudUtil.REST_JSON_StartPayLoad(withHeaders)
        + $"{CloudUtil.TextField("email", email)}, {CloudUtil.TextField("name", name)}, {CloudUtil.NumberField("occurence", occurence)}"
        + CloudUtil.REST_JSON_EndPayLoad(withHeaders);

    public string REST_PATCH_FullQueryParameters() => CloudUtil.UpdateMask("email", "name", "occurence");

    /// <summary>Its identifier is that of the document, not one of its fields.</summary>
    public static User FromJSON(JsonElement fields) => new()
    {
        email = CloudUtil.FieldText(fields, "email"),
        name = CloudUtil.FieldText(fields, "name"),
        occurence = CloudUtil.FieldNumber(fields, "occurence"),
    };

    public string DisplayName() => occurence > 0 ? $"{name}({occurence})" : name;
}
