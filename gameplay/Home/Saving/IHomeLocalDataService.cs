namespace Orvex.ZGame.Home;

/// <summary>For what of a home is kept on this machine alone. So far nothing is.</summary>
public interface IHomeLocalDataService
{
    void SaveLocalData();

    void LoadLocalData();
}
