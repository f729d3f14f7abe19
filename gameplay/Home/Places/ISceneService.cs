using Halvor;

namespace Orvex.ZGame.Home;

/// <summary>In which kind of scene the player is, and the rooms that he is in.</summary>
public interface ISceneService
{
    EStageType GetCurStage();

    /// <summary>Null outside of rooms, and in those that nobody has described.</summary>
    HousingTypeBase? GetHousingTypeConfig();
}
