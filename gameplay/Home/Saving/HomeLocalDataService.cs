/*
 * Fulfils its interface with empty methods, so calling them changes nothing.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class HomeLocalDataService : IHomeLocalDataService
{
    public void SaveLocalData() { }

    public void LoadLocalData() { }
}
