namespace Zorvik;

/// <summary>The next step of a force, as the computer decides it.</summary>
readonly record struct Course(CourseType Type, int Hex = 0, bool ByAir = false)
{
    public static readonly Course Anywhere = new(CourseType.Anywhere), Stay = new(CourseType.Stay);

    public static Course To(int hex) => new(CourseType.Closer, hex);
    public static Course AwayFrom(int hex) => new(CourseType.Away, hex);

    // Over the shortest way by air, whatever coasts lie between: what counts is the range of aircraft.
    public static Course ToByAir(int hex) => new(CourseType.Closer, hex, true);
    public static Course AwayFromByAir(int hex) => new(CourseType.Away, hex, true);

    public override string ToString() => Type is CourseType.Closer or CourseType.Away ? $"{Type} {Hex}" : $"{Type}";
}

enum CourseType
{
    Stay,
    Closer,
    Away,
    Anywhere,
}
