using Zorvik.Engine;

namespace Zorvik;

/// <summary>What Escape opens over the map.</summary>
public sealed class InGameMenuViewController : SubWindowViewController
{
    protected override void OnCreate()
    {
        var column = this.Dialogue("InGameMenu_Title", 440);
        Add("InGameMenu_Resume", ButtonLook.Accent).Node.Add<UIButtonCancel>();
        var quit = Add("InGameMenu_Quit", ButtonLook.Plate);
        quit.Clicked += quit.Node.Add<UIButtonQuit>().OnAction;

        PushButton Add(string text, ButtonLook look) => column.Put(new PushButton { Text = text, Look = look }, height: 52);
    }
}
