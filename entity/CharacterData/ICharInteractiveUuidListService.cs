namespace Orvex.ZGame;

/// <summary>Boxes that only this player can open, for a time.</summary>
public interface ICharInteractiveUuidListService
{
    bool CheckHasUuid(long uuid);
}
