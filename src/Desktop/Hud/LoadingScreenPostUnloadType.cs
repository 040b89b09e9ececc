namespace Zorvik;

/// <summary>What follows when the loading screen has done its work.</summary>
public enum LoadingScreenPostUnloadType
{
    Main,
    Tutorial,
    NextGame,
    SameGame,
}
