namespace Orvex.ZGame;

/// <summary>What goes on in the world for this player.</summary>
public interface IWorldEventService
{
    bool CheckWorldEventIdExist(uint id);
}
