namespace Zorvik;

/// <summary>A place that holds air units.</summary>
public abstract class AirBase : GameEntity
{
    public ASWBox aswBox;
    public CAPBox capBox;
    public LandingBox landingBox;
    public StrikeBox strikeBox;
    public StrikeBox strikeBox2;
    public SearchBox searchBox;
    public SearchBox searchBox2;
    public TransitBox transitBox;

    protected AirBase()
    {
        aswBox = new ASWBox(this);
        capBox = new CAPBox(this);
        landingBox = new LandingBox(this);
        strikeBox = new StrikeBox(this);
        strikeBox2 = new StrikeBox(this, AirOpMissionType.StrikeBox2);
        searchBox = new SearchBox(this);
        searchBox2 = new SearchBox(this, AirOpMissionType.SearchBox2);
        transitBox = new TransitBox(this);
    }

    public void EffectsOfDefinitivelyInoperativeAirBaseOnAirborneUnits() => throw new NotImplementedException();
}
