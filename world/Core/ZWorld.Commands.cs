using DAraz;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

partial class ZWorld
{
    const string CommandFailure = "[GM命令执行失败]：command={0}, param={1}, reason={2}";

    /// <summary>Asks the server to carry out a command; it decides who may. Null when no answer came.</summary>
    /// <param name="errLog">Whether a refusal is logged.</param>
    public async VeltTask<GmResult?> SendGm(string command, string param, bool errLog)
    {
        try
        {
            var server = ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) ?? throw new InvalidOperationException("no connection to the world");
            var request = GmCmd.Rent();
            (request.Command, request.Parameter) = (command, param);
            var result = await server.GMCommand(request, ZCancelSource.NeverCancelToken);
            if (errLog && result is { Success: false })
                ZDebug.LogError(CommandFailure, command, param, result.FailReason);
            return result;
        }
        catch (Exception e)
        {
            ZDebug.LogError(CommandFailure, command, param, e);
            return null;
        }
    }
}
