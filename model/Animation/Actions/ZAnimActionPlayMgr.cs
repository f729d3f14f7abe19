/*
 * Starts, holds and resets actions and emotes on behalf of scripts. Overloads without a model pass
 * Player on, which is null while there is no player entity. Actions and emotes are set as
 * attributes of the model, while a hold time goes out as SetActionPersistTimeEvent, which
 * ModelActionEmoteSystem takes up. GetActionAnimInfoByActionId stands apart from this: it measures
 * actions of the table and keeps the results.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Quilmet.ZRpc;
using Tiderun;
using Zservice;

namespace Orvex.ZAnim;

/// <summary>Lets scripts have characters act and make faces. What names no model is for the player's.</summary>
public sealed partial class ZAnimActionPlayMgr : ZSingleton<ZAnimActionPlayMgr>, ILifecycle
{
    /// <summary>
    /// Clip names are put together from prefix, short name and suffix, as in as_m_base_wave_loop
    /// for the short name wave. ZActionAnimInfo looks up lengths by them, so they must match the
    /// names of the clips.
    /// </summary>
    public const string MaleAnimNamePrefix = "as_m_base_", FemaleAnimNamePrefix = "as_f_base_";
    public const string AnimNameSuffixStart = "_start", AnimNameSuffixLoop = "_loop", AnimNameSuffixEnd = "_end";

    const float Millisecond = 0.001f;

    /// <summary>
    /// Filled on first request, by action id. Ids missing from the table are not stored and are
    /// looked up again next time.
    /// </summary>
    readonly Dictionary<int, ZActionAnimInfo> actionMaps_ = [];

    static ZModel? Player => ZEntityMgr.Instance.PlayerEnt?.Model;

    public void Init() { }

    public void UnInit() { }

    /// <inheritdoc cref="EntityAttrExtensions.SetAttrActionInfo"/>
    public void PlayAction(int actionId, bool syncServer = false, float normalizeTime = 0, float persistTime = -1, bool ignoreAnimLoop = false, float startTime = 0,
        bool isDanceTogether = false, bool asWholeCycle = false, int mountId = 0, int mountSize = 0) =>
        PlayAction(Player, actionId, syncServer, normalizeTime, persistTime, ignoreAnimLoop, startTime, isDanceTogether, asWholeCycle, mountId, mountSize);

    /// <inheritdoc cref="EntityAttrExtensions.SetAttrActionInfo"/>
    public void PlayAction(ZModel? model, int actionId, bool syncServer = false, float normalizeTime = 0, float persistTime = -1, bool ignoreAnimLoop = false, float startTime = 0,
        bool isDanceTogether = false, bool asWholeCycle = false, int mountId = 0, int mountSize = 0) =>
        model.SetAttrActionInfo(actionId, syncServer, normalizeTime, persistTime, ignoreAnimLoop, startTime, asWholeCycle, null, isDanceTogether, false, mountId, mountSize);

    public void ResetAction() => ResetAction(Player);

    public void ResetAction(ZModel? model) => model.SetAttrActionInfo(0);

    /// <param name="persistTime">holds the action there, in seconds; negative to go on</param>
    public void SetActionPersistTime(float persistTime) => SetActionPersistTime(Player, persistTime);

    public void SetActionPersistTime(ZModel? model, float persistTime)
    {
        // The subscriber ignores a model that has no action running.
        if (model != null)
            GlobalBroker.GetPublisher<SetActionPersistTimeEvent>().Publish(new(model, persistTime));
    }

    /// <summary>In seconds, for this body; 0 until it has begun.</summary>
    public float GetActionTotalTime(ZModel? model) => model?.GetAttrActionInfoTotalTime() ?? 0;

    /// <summary>Whether the legs are busy with something else.</summary>
    public bool CanOnlyPlayUpperAction() => Player?.GetAttrActionInfoIsForceUpper() ?? false;

    public void PlayEmote(int emoteId, bool syncServer) => PlayEmote(Player, emoteId, syncServer, 0);

    public void PlayEmote(ZModel? model, int emoteId, bool syncServer, float startTime)
    {
        if (model == null)
            return;
        // The setting is in milliseconds: 3000 would show the face for 3 s.
        model.SetAttrEmoteInfo(emoteId, ZGlobalMgr<Global>.Instance.FacialDefaultDurationTime * Millisecond, startTime: startTime, isFixed: true);
        // Just the player's own face is told to the server, and without its start time.
        if (syncServer && model.IsPlayer && ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } world)
            world.PlayEmote(emoteId);
    }

    public void ResetEmote() => ResetEmote(Player);

    public void ResetEmote(ZModel? model) => model.SetAttrEmoteInfo(0);

    public ZActionAnimInfo? GetActionAnimInfoByActionId(int actionId)
    {
        // Ids below 1 are not stored, so known is null for them and null is the answer.
        if (actionMaps_.TryGetValue(actionId, out var known) || actionId < 1)
            return known;
        return ActionTableBase.Rows.TryGetValue(actionId, out var row) ? actionMaps_[actionId] = new(row) : null;
    }
}
