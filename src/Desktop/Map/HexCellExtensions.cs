using System.Numerics;

namespace Zorvik;

/// <summary>What the cells of the board say to their views. Without a view, most of it goes unheard.</summary>
public static class HexCellExtensions
{
    extension(HexCell cell)
    {
        public HexCellView? view => GD.mapView?.ViewOf(cell.hexNumber);

        /// <summary>Null only while there is no map to see.</summary>
        public HexCellView? GetOrCreateView() => cell.view ?? GD.mapView?.InitView(cell.hexNumber);

        public bool HasView() => cell.view != null;

        public void SetView(HexCellView view)
        {
            view.SetCell(cell);
            view.InitView();
            view.SetPosition(cell.coordinates.ToViewPos());
        }

        public void CompeteViewAfterInit() => cell.GetOrCreateView()?.SetLabel($"{cell.hexNumber}");

        /// <summary>The centre on the board's plane; (0, 0) without a view.</summary>
        public Vector2 position => cell.view?.Centre ?? Vector2.Zero;

        public Vector3 size => cell.HasView() ? HexCellView.size : Vector3.Zero;

        /// <summary>Where the view is in the world.</summary>
        public Vector3 mapPosition => cell.view!.position;

        public void SetDistance(int distance, DirectionType direction) => cell.view?.SetDistance(distance, direction);

        public void ClearDistance() => cell.view?.ClearDistance();

        public void ShowAirStrike(bool state) => cell.view?.ShowAirStrike(state);

        public void ShowLandAirBase(bool state) => cell.view?.ShowLandAirBase(state);

        public void ShowForce(bool state) => cell.view?.ShowForce(state);

        public void UpdateWeather(WeatherType weather)
        {
            if (weather != WeatherType.Clear) cell.GetOrCreateView();
            cell.view?.UpdateWeather(weather);
        }
    }

    extension(HexGrid grid)
    {
        /// <summary>How many hexes of the board can be seen.</summary>
        public int HexCellViewsCount() => Enumerable.Range(0, grid.hexCount).Count(index => grid[index]!.HasView());

        /// <summary>The hex in the middle of the window.</summary>
        public int HexNumberAtTheScreenCenter() =>
            GD.mapView!.HexNumberCorrespondingToScreenPoint(Vector2.Truncate(Stage.Scene.Host.Size / 2));
    }
}
