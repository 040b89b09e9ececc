namespace Zorvik;

public enum TutorialLoadingType
{
    New,
    Xml,
}

/// <summary>One step of a guided tutorial.</summary>
public class TutorialStep
{
    public string stepID = "";
    public string text = "";

    /// <summary>The player must do what is taught to go on.</summary>
    public bool requiredAction;
}

/// <summary>A guided tutorial: a small scenario with the steps that lead through it.</summary>
public class TutorialScenario : Scenario
{
    public string templateName = "";

    /// <summary>Whether it starts as a new game or from a saved one.</summary>
    public TutorialLoadingType loadingType;
    public List<TutorialStep> tutorialSteps = [];

    public virtual void LoadTutorialSteps() => tutorialSteps = [];

    /// <summary>The name of its saved game among the program's texts.</summary>
    public virtual string XmlFileName() => title.ToString();
}
