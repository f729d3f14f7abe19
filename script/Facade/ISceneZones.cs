namespace Orvex.ZGame;

/// <summary>The zones of the scene.</summary>
public interface ISceneZones
{
    bool IsPlayerInZone(int zoneUid);
}
