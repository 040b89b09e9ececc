namespace Zorvik;

/// <summary>Who commands a unit. <see cref="Both"/> also stands for every side when units are filtered.</summary>
public enum SideType
{
    None = 0,
    Japanese = 1,
    US = 2,
    Axis = 3,
    Allies = 4,
    ProFrench = 5,
    AntiFrench = 6,
    Both = 7,
    Random = 8,
}
