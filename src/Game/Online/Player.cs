namespace Zorvik;

/// <summary>A person at one of the two devices of a game.</summary>
public partial class Player
{
    public SideType side;

    /// <summary>The player has put the finished game away.</summary>
    public bool archived;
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

    public User Clone() => (User)MemberwiseClone();

    public string DisplayName() => occurence > 0 ? $"{name}({occurence})" : name;
}
