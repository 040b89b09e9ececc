namespace Zorvik;

public partial class Force
{
    /// <summary>The name in the player's language.</summary>
    public string DisplayName() => DisplayName(TaskForceName(), side);

    /// <summary>What players read for the name that games and the log keep. Readers of Japanese call their forces as history does, and number
    /// the others in their own way.</summary>
    public static string DisplayName(string? name, SideType side)
    {
        if (side != SideType.Japanese) return L.Name(name);
        if (GD.scenario?.NameInHistory(name) is { } known) return known;

        return name is ['T', 'F' or 'G', ' ', >= '0' and <= '9', ..] ? L.Str(name[1] == 'F' ? "Force_Japanese_TF" : "Force_Japanese_TG", name[3..]) : L.Name(name);
    }

    /// <summary>
    /// The name that games keep: "TF 17" for a task force, "TG 17.2" for a group of it. A force without a number of its own takes that
    /// under which it plays.
    /// </summary>
    public string TaskForceName()
    {
        if (!string.IsNullOrEmpty(nickName)) return nickName;
        if (IsSubmarine()) return Submarine.SubmarineTFName;

        if (taskForceName_Major < 1)
        {
            if (number < 1) return "";
            SetTaskForce(number);
        }
        if (isTokyoExpress) return $"Tokyo Ex. {taskForceName_Major}";
        return taskForceName_Minor < 1 ? $"TF {taskForceName_Major}" : $"TG {taskForceName_Major}.{taskForceName_Minor}";
    }

    public void SetTaskForce(int taskForceMajor) => SetTaskGroupMinor(taskForceMajor, 0);

    public void SetTaskGroupMinor(int taskForceMajor, int taskForceMinor)
    {
        taskForceName_Major = taskForceMajor;
        taskForceName_Minor = taskForceMinor;
    }

    /// <summary>Names a force split from this one as the next group of the same task force and returns the group's number.</summary>
    public int NameDetachedTaskForce(Force detachedTaskForce)
    {
        // A name may not hang on whether somebody has read it before.
        if (taskForceName_Major < 1) SetTaskForce(number);

        int highest = GD.GetForces()
            .Where(force => force.taskForceName_Major == taskForceName_Major)
            .Select(force => force.taskForceName_Minor)
            .Append(0)
            .Max();
        detachedTaskForce.SetTaskGroupMinor(taskForceName_Major, highest + 1);
        return highest + 1;
    }
}
