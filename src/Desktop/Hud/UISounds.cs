namespace Zorvik;

/// <summary>What the interface answers to the player's hand.</summary>
public static class UISounds
{
    /// <summary>A button that does something.</summary>
    public static void Press() => SoundManager.Instance.PlayAudioClip("SND_UI_Button_Press1");

    /// <summary>A switch, a choice, something that only shows more.</summary>
    public static void Click() => SoundManager.Instance.PlayAudioClip("SND_UI_Click1");
}
