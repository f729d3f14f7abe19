using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("RecommendedPlayService")]
public interface IRecommendedPlayService
{
    /// <param name="serverData">id, start and end of each, in seconds</param>
    void SetServerData(long[][] serverData);

    void ClearServerData();

    /// <summary>What has no times is always open.</summary>
    bool CheckIsOpen(int id);
}
