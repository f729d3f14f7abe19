namespace Orvex.ZGame.Home;

/// <summary>Circles round what is chosen, and choosing by a box on the screen.</summary>
public interface IHouseItemSelectService
{
    /// <returns>whether there was anything in the box between these two points</returns>
    bool TrySelectByStartEnd(Vector2 start, Vector2 end);

    void Clear();
}
