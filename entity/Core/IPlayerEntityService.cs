namespace Orvex.ZGame;

public interface IPlayerEntityService
{
    /// <summary>The character that is played here; null between scenes and before the first.</summary>
    PlayerEnt? PlayerEntity { get; }
}
