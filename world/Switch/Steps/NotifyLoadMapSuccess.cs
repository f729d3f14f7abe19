using DAraz;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.WorkFlowFramework;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex;

/// <summary>The server puts the player into the scene when the client has loaded it.</summary>
public sealed class NotifyLoadMapSuccess : IAsyncActionNode<SceneSwitchData>
{
    const int MostAnswers = 3, PauseMs = 200;

    public async VeltTask ExecuteAsync(WorkFlowContext<SceneSwitchData> context, ZCancelSource cancelSource)
    {
        context.ContextData.NotifyQueue.UnIgnore(SceneSwitchWaitType.NotifyLoadSceneEnd);
        // A connection that broke while the scene was loaded may be mended now.
        WorldEchoPauseResumeControl.Pause(false);
        for (var answers = 1; ;)
        {
            if (await Report(context.ContextData, cancelSource) is { } result)
            {
                if (result == EErrorCode.ErrSuccess)
                    break;
                if (answers++ == MostAnswers || result is not (EErrorCode.ErrLoginTypeErr or EErrorCode.ErrChangeMapErr or EErrorCode.ErrUserNotExist))
                    throw new LoadSceneException($"通知服务器地图加载成功失败, errCode={(int)result}", (int)result);
            }
            await VeltTask.Delay(PauseMs);
            if (cancelSource.IsClosed)
                throw ZCancelSource.CancelException;
        }
        ZServerTime.Instance.ForceSyncServerTime();
    }

    /// <summary>Null when no answer came through.</summary>
    static async VeltTask<EErrorCode?> Report(SceneSwitchData data, ZCancelSource cancelSource)
    {
        // The channel may be another one at each try.
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            return null;
        var report = LoadMapSuccessParam.Rent();
        (report.SceneGuid, report.AoiSyncCount, report.ConnectGuid) = (data.TransferParam?.SceneGuid ?? "", QualityGradeSetting.CharLimit, ZRpcCtrl.Instance.ConnectGuid);
        try
        {
            return await server.LoadMapSuccess(report, cancelSource.CreateToken());
        }
        catch (ZRpcException e) when ((ZRpcError)e.ErrorId is ZRpcError.Timeout or ZRpcError.TransportClosed)
        {
            return null;
        }
        catch (ZRpcException e) when ((ZRpcError)e.ErrorId == ZRpcError.StubClosed)
        {
            // The connection is new, and the report was faster than the word on whose it is.
            return EErrorCode.ErrUserNotExist;
        }
    }
}
