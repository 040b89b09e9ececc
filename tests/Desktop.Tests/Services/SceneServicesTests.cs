/*
 * Checks three services that live in the open scene: single objects, objects made from templates,
 * and the loading of scenes. OpenScene runs before each test and makes a new headless host the
 * current stage. A test may call it again to see that nothing is carried over from the scene
 * before.
 */
using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class SceneServicesTests
{
    sealed class Bridge : MonoSingleton<Bridge>;

    sealed class Counter : Component
    {
        public string seen = "";

        /// <summary>
        /// Reads the parent and the first child at the moment of showing. Were the node shown
        /// before both were attached, this would fail or record other names.
        /// </summary>
        protected override void OnShow() => seen = Node.Parent!.Name + "/" + Node.Children[0].Name;
    }

    HeadlessHost host = null!;

    [SetUp]
    public void OpenScene()
    {
        host = new();
        Stage.Open(host.Scene);
    }

    [Test]
    public void ASingleObjectIsFoundOrMadeOnce()
    {
        var made = Bridge.Instance;
        Assert.That(made!.Node.Name, Is.EqualTo("(singleton) " + typeof(Bridge).FullName));
        Assert.That(Bridge.Instance, Is.SameAs(made));

        made.Node.Destroy();
        // The instance sits on an inactive node, and must still be found rather than a second one
        // made.
        var hidden = new Node("bridge", host.Scene.Interface) { Active = false }.Add<Bridge>();
        Assert.That(Bridge.Instance, Is.SameAs(hidden));

        OpenScene();
        Assert.That(Bridge.Instance!.Scene, Is.SameAs(host.Scene), "what another scene held is gone");
    }

    [Test]
    public void AnObjectFromATemplateIsWholeWhenItAppears()
    {
        var template = ScreenTemplate.Of<Counter>(counter => new Node("label", counter.Node));
        var parent = new Node("hex", host.Scene.World);
        var counter = (Counter)PrefabManager.Instance!.Get(template, parent);
        Assert.That(counter.seen, Is.EqualTo("hex/label"));
    }

    [Test]
    public void OneSceneShowsAtATime()
    {
        GameScene menu = new("Scenes/Menu", _ => { }), map = new("Scenes/Map", _ => { });
        var scenes = SceneLoadManager.Instance!;
        GoTo(menu, LoadSceneMode.Single);
        GoTo(map, LoadSceneMode.Additive);
        Assert.That((menu.Interface.Visible, map.World.Visible), Is.EqualTo((false, true)));

        // Kept to compare identity: it must be the same object after the additive load, and
        // destroyed after the single one.
        var window = menu.Interface;
        GoTo(menu, LoadSceneMode.Additive);
        Assert.That(menu.Interface, Is.SameAs(window), "a loaded scene is shown again, not loaded again");
        Assert.That((menu.Interface.Visible, map.World.Visible), Is.EqualTo((true, false)));

        // Loading the map alone must then unload the menu too, though the menu was the scene being
        // shown.
        scenes.UnloadScene(map);
        GoTo(map, LoadSceneMode.Single);
        Assert.That((menu.isLoaded, window.Destroyed, scenes.ActiveScene), Is.EqualTo((false, true, map)));

        // The host has to run after the request before the result is read.
        void GoTo(GameScene scene, LoadSceneMode mode)
        {
            scenes.LoadScene(scene, mode);
            host.Run();
        }
    }
}
