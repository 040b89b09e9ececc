namespace Zorvik;

/// <summary>The tutorial's way through the steps of its scenario.</summary>
public sealed class TutorialGameEvent : GameEvent
{
    const int BeforeFirstStep = -1;

    public HandlerList? onStart, onEnd, onNextStep;

    TutorialScenario? scenario;
    int currentStepIndex = BeforeFirstStep;

    public bool isActive { get; private set; }

    /// <summary>It was started and has not ended.</summary>
    public bool didStart { get; private set; }

    public int StepCount => scenario?.tutorialSteps?.Count ?? 0;

    /// <summary>From 1 on; 0 before the first step.</summary>
    public int StepNumber => currentStepIndex + 1;

    public void SetScenario(TutorialScenario? scenario) => this.scenario = scenario;

    public void Start()
    {
        LogUtil.LogMessage("TutorialGameEvent Start");
        if (StepCount == 0)
        {
            LogUtil.LogMessage("TutorialGameEvent ends because scenario null or without steps");
            End();
            return;
        }

        isActive = true;
        didStart = true;
        currentStepIndex = BeforeFirstStep;
        onStart.Tell();
        NextStep();
    }

    public void NextStep()
    {
        LogUtil.LogMessage("TutorialGameEvent Next Step");
        if (!isActive) return;

        currentStepIndex++;
        LogUtil.LogMessage($"TutorialGameEvent step index / count={currentStepIndex}/{StepCount}");
        if (currentStepIndex < StepCount) onNextStep.Tell();
        else End();
    }

    public void End()
    {
        LogUtil.LogMessage("TutorialGameEvent End");
        isActive = false;
        didStart = false;
        onEnd.Tell();
    }

    public TutorialStep? GetCurrentStep() =>
        currentStepIndex >= 0 && currentStepIndex < StepCount ? scenario!.tutorialSteps[currentStepIndex] : null;

    public override void Reset()
    {
        scenario = null;
        currentStepIndex = BeforeFirstStep;
        isActive = false;
        didStart = false;
    }
}
