using Zorvik.Engine;

namespace Zorvik;

/// <summary>Lays the panels of a lesson over the screen while it is taught.</summary>
public sealed class TutorialOverlayLoader : Component
{
    static TutorialGameEvent Tutorial => GE.GetOrCreate<TutorialGameEvent>();

    public bool loaded { get; private set; }

    protected override void OnCreate()
    {
        Tutorial.onStart += ReactToStartTutorial;
        Tutorial.onEnd += ReactToEndTutorial;
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame += ReactToEndGame;
    }

    protected override void OnDestroy()
    {
        Tutorial.onStart -= ReactToStartTutorial;
        Tutorial.onEnd -= ReactToEndTutorial;
        GE.GetOrCreate<RuntimeGameEvent>().onEndGame -= ReactToEndGame;
    }

    public void ReactToStartTutorial()
    {
        if (loaded || GD.scenario is not TutorialScenario { overlayName: not "" } lesson) return;

        var overlay = PM.GetComponent(lesson.overlayName, PathData.PathToTuto(lesson.overlayName), Node);
        overlay?.Node.Fill();
        loaded = overlay != null;
    }

    /// <summary>At the end of the frame, as its panels are still being told.</summary>
    public void ReactToEndTutorial()
    {
        Node.DestroyChildren(atFrameEnd: true);
        loaded = false;
    }

    static void ReactToEndGame()
    {
        if (Tutorial.isActive) Tutorial.End();
    }
}

public sealed partial class HUDManager
{
    Node lesson = null!;

    void AddLessons() => (lesson = new Node("Lesson", Node).Fill()).Add<TutorialOverlayLoader>();

    /// <summary>Presses the button in brass of the lesson's step. Steps that wait for a deed have none.</summary>
    void GoOnInLesson()
    {
        if (lesson.All<PushButton>(inactive: false).FirstOrDefault(static button => button.Look == ButtonLook.Accent) is { } next) InputManager.ActivateObject(next.Node);
    }
}
