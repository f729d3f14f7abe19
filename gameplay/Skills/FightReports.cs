using DAraz;
using Quilmet.ZRpc;
using Zproxy;
using Zservice;

namespace Orvex.ZGame;

/// <summary>Tells the server what happens in a fight. What cannot be sent is lost, and the fight goes on.</summary>
static class FightReports
{
    /// <returns>false without a server: the report stays with the caller</returns>
    public static bool Send<T>(T report, Action<IWorldProxy, T> send)
    {
        try
        {
            if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
                return false;
            send(server, report);
        }
        catch (Exception e)
        {
            ZDebug.LogWarning("[FightReports] {0} is lost: {1}", typeof(T), e.Message);
        }
        return true;
    }
}
