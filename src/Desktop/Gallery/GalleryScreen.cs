using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>Every control in every state, to look at and to try out.</summary>
public sealed class GalleryScreen : Component
{
    static readonly Func<GalleryPage>[] pages = [() => new ButtonPage()];

    Node room = null!;

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Colour = Scene.Theme.Room, Edge = Vector4.Zero, Radius = 0 });
        room = new Node("Room", Node).Fill(260, 40, 40, 40);
        Open(pages[0]());
    }

    protected override void OnFrame()
    {
        if (Scene.Input.Pressed(Key.Tab)) Scene.Input.FocusNext(Scene.Input.Shift);
    }

    void Open(GalleryPage page)
    {
        room.DestroyChildren();
        new Node(page.Title, room).Fill().Add(page);
    }
}
