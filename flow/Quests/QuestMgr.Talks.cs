/*
 * Loads the settings for talks and holds them until UnInit releases them. A failed load is logged
 * and leaves ModelTalkConfig null, as it is before loading ends, so readers must expect null; a
 * cancellation is passed on to the caller.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

partial class QuestMgr
{
    const string TalkConfig = "talk/zmodeltalkconfig";

    ZModelTalkConfig? modelTalkConfig_;

    public ZModelTalkConfig? ModelTalkConfig => modelTalkConfig_;

    /// <summary>Without the file the game starts all the same.</summary>
    public async VeltTask InitAsync()
    {
        try
        {
            modelTalkConfig_ = await ZResLoader.Instance.LoadAssetAsync<ZModelTalkConfig>(TalkConfig, ZCancelSource.NeverCancelToken);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    void ReleaseTalkConfig() => ZResLoader.Instance.ReleaseAsset(ref modelTalkConfig_);
}
