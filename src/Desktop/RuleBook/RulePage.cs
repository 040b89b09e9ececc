using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// A page of the rule book. Its class says which counters it shows, in reading order. All its words are found by its name, and they
/// settle how everything is arranged.
/// </summary>
/// <param name="scene">The painting beside the words, which fills the page up to the edges of the window.</param>
public abstract partial class RulePage(string? scene = null) : Component
{
    readonly List<Node> pieces = [];
    Node shelf = null!;

    protected override void OnCreate()
    {
        shelf = new Node("Shelf", Node);
        using (HelpGame.Open()) InitPieces();
        Arrange();
        shelf.Destroy();
    }

    /// <summary>Shows the examples, one after the other.</summary>
    protected virtual void InitPieces() { }

    /// <summary>Each counter keeps what it was handed, also when the unit changes afterwards.</summary>
    protected V Show<V, T>(T entity, bool flip = false) where V : MapPieceUI<T> where T : GameEntity
    {
        var view = PM.Get<V>(shelf)!;
        // The side of an example never hides anything. For forces, what is known of them is the lesson.
        view.IsExample = true;
        view.Set(entity, entity is Force ? null : true, flip);
        pieces.Add(view.Node);
        return view;
    }

    protected void Show(Ship ship, bool flip = false) => Show<MapPieceUIShip, Ship>(ship, flip);

    protected void Show(AirUnit unit) => Show<MapPieceUIAirUnit, AirUnit>(unit);

    protected void Show(Force force) => Show<MapPieceUIForce, Force>(force);

    protected void Show(FixedAirBase airBase) => Show<MapPieceUIFixedAirBase, FixedAirBase>(airBase);

    /// <summary>Something else than a counter among the examples, such as a sign.</summary>
    protected void Show(Component example)
    {
        new Node("Example", shelf).Add(example);
        pieces.Add(example.Node);
    }

    /// <summary>The examples in the order in which they were shown.</summary>
    protected IReadOnlyList<Node> Pieces => pieces;

    // Words

    /// <summary>Empty for a text that the page doesn't have.</summary>
    protected string Text(string part) => L.Find($"RulePage_{GetType().Name}_{part}") ?? "";

    protected List<string> Texts(string part)
    {
        List<string> texts = [];
        while (Text($"{part}{texts.Count + 1}") is not "" and var text) texts.Add(text);
        return texts;
    }

    public string Title => Text("Title");
}
