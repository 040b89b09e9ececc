namespace Zorvik;

/// <summary>
/// Tells a developer why the computer did what it did: one line of the technical log for each decision, with who
/// decides, what was weighed and what came of it, such as "Rabaul strike: CV 14, Airfield 11 -> TF 17 out of range".
/// </summary>
/// <remarks>
/// Off unless asked for, as it tells the computer's secrets. <see cref="Of"/> is null then, so that callers, who write
/// <c>log?.Weigh($"...")</c>, build no text. What is written may only read: a question that rolls dice would give
/// another game.
/// </remarks>
public sealed class DecisionLog
{
    public static bool isOn;

    readonly string decision;
    readonly List<string> weighed = [];

    DecisionLog(string decision) => this.decision = decision;

    public static DecisionLog? Of(GameEntity decider, string subject) => isOn ? new DecisionLog($"{NameOf(decider)} {subject}") : null;

    public void Weigh(string reason) => weighed.Add(reason);

    public void Decide(string result) =>
        LogUtil.LogMessage($"{decision}{(weighed.Count > 0 ? ": " : "")}{string.Join(", ", weighed)} -> {result}");

    /// <summary>As players know the unit. Asked for its name, a task force would keep the number that it makes up.</summary>
    public static string NameOf(GameEntity? entity) => entity switch
    {
        CarrierAirBase airBase => NameOf(GD.GetForce(airBase.forceNumber)),
        Force { nickName: { } nickName } => nickName,
        Force { taskForceName_Minor: > 0 } force => $"TG {force.taskForceName_Major}.{force.taskForceName_Minor}",
        Force force => $"TF {(force.taskForceName_Major > 0 ? force.taskForceName_Major : force.number)}",
        null => "nobody",
        _ => entity.name,
    };
}
