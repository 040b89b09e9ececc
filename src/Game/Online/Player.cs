namespace Zorvik;

/// <summary>A person at one of the two devices of a game.</summary>
public class Player
{
    public SideType side;
    public User user = new();

    public string email => user.email;

    public string cloudID => user.cloudID;
}

/// <summary>A player's account.</summary>
public class User
{
    public string email = "";
    public string cloudID = "";
}
