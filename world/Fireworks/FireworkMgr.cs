/*
 * Turns the start time and type held in the world attributes into a timeline show on this client.
 * SetFireworkInfo only notes the two; about once a second Update has CheckFireworkState compare
 * them with the server's clock and start, leave or end the show. Leaving the scene or entering a
 * layer drops the note, and TakeInfo reads it from the world again afterwards. shown_ can outlive
 * the note, so that a later check still stops what was started here.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame;
using SimpleTimeline;
using Zproto;

namespace Orvex;

/// <summary>
/// Plays the fireworks that the server announces. Everybody counts from their start, so that all see the same; who comes late joins
/// in with the next part.
/// </summary>
public sealed class FireworkMgr : ZSingleton<FireworkMgr>, ILifecycle, IUpdate, ISceneLifecycle
{
    /// <summary>
    /// Both in seconds. Checks must come more often than the joining window is long, or a part
    /// could begin and close to latecomers between two of them.
    /// </summary>
    const float CHECK_TIME = 1, STAGE_OVER_NUM = 3;
    const int Stages = 16;

    /// <summary>
    /// Kept so that UnInit takes off the same handler that Init put on.
    /// </summary>
    readonly ZEventHandler<int> onVisualLayerChangeEvent_;
    /// <summary>
    /// Address of the show last started here, null once it is given up; by it StopFirework tells
    /// its own show from those of others.
    /// </summary>
    string? shown_;
    float intervalTime_;

    public FireworkMgr() => onVisualLayerChangeEvent_ = new(onVisualLayerChangeEvent);

    /// <summary>Seconds on the server's clock; 0 for no show.</summary>
    public long FireworkStartTime { get; private set; }

    public FireworkType CurFireworkType { get; private set; }

    static Global Global => ZGlobalMgr<Global>.Instance;

    public void Init()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.VisualLayerChange, onVisualLayerChangeEvent_);
        StopFirework(false);
    }

    public void UnInit()
    {
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.VisualLayerChange, onVisualLayerChangeEvent_);
        StopFirework(true);
    }

    public void Update(float deltaTime)
    {
        if ((intervalTime_ += deltaTime) < CHECK_TIME)
            return;
        intervalTime_ = 0;
        CheckFireworkState();
    }

    public void OnLeaveScene() => StopFirework(true);
    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }

    /// <summary>Watchers don't hear of a show that was on before.</summary>
    public void OnAfterEnterScene(int sceneId) => TakeInfo();

    public void OnEndSwitchScene() { }

    /// <summary>Who is in a layer of his own sees none.</summary>
    public void SetFireworkInfo(long startTime, int type)
    {
        if (type is < (int)FireworkType.None or > (int)FireworkType.Year)
        {
            ZDebug.LogError("[FireworkMgr] The type is unsupported : {0}", type);
            return;
        }
        // Without a player the comparison with null is false, and the info is kept as given. A
        // running show isn't stopped here: the start of 0 makes the next check do that.
        if (startTime != 0 && ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrVisualLayerUid) >= 1)
            (startTime, type) = (0, 0);
        (FireworkStartTime, CurFireworkType) = (startTime, (FireworkType)type);
    }

    public void CheckFireworkState()
    {
        if (FireworkStartTime <= 0)
        {
            StopFirework(true);
            return;
        }
        // The difference is taken before the cast, because a float keeps only about seven digits
        // and would blur a large clock value. None has a length of 0, so once begun it counts as
        // over.
        var (length, elapsed) = (GetFireWorkResTime(CurFireworkType), (float)(ZServerTime.Instance.GetServerTime() / 1000 - FireworkStartTime));
        if (elapsed >= length)
        {
            // What still plays after the nominal length may finish; the note is dropped at the
            // first check that finds nothing playing.
            if (!SimpleTimelineManager.Instance.IsPlaying)
                StopFirework(true);
            return;
        }
        if (StageAt(length, elapsed) is { } start)
            PlayFirework(GetFireWorkResPath(CurFireworkType), start);
    }

    /// <returns>the seconds at which the present part began; null for somebody who has missed too much of it</returns>
    public static float? StageAt(float length, float elapsed)
    {
        // With a length of 160 a part lasts 10 seconds. At 23 the part began at 20, just 3 seconds
        // ago, so 20 is returned; at 24 the result is null and one waits for the part at 30.
        var stage = length / Stages;
        var start = stage * MathF.Floor(elapsed / stage);
        return elapsed - start <= STAGE_OVER_NUM ? start : null;
    }

    public void PlayFirework(string resPath, float time)
    {
        // Several checks may fall into one joining window, so a show with the same address is left
        // running and not begun anew. One with another address is stopped first.
        var shows = SimpleTimelineManager.Instance;
        if (shows.CurrentTimeline is { } current && current.Address != resPath)
            shows.Stop();
        else if (shows.CurrentTimeline != null)
            return;
        var show = ZObjectPool<SimpleTimelineDesc>.Shared.Rent();
        (show.Address, show.StartTime) = (shown_ = resPath, time);
        shows.Play(show).Forget();
        show.Recycle();
    }

    /// <param name="releaseFirework">also what is seen of it; shows of others go on</param>
    public void StopFirework(bool releaseFirework)
    {
        (FireworkStartTime, CurFireworkType) = (0, FireworkType.None);
        // With false, shown_ stays, so a later call with true can still stop the show. With
        // nothing started here the call ends at this point, which is the usual case in the regular
        // checks.
        if (!releaseFirework || shown_ == null)
            return;
        if (SimpleTimelineManager.Instance.CurrentTimeline?.Address == shown_)
            SimpleTimelineManager.Instance.Stop();
        shown_ = null;
    }

    public static string GetFireWorkResPath(FireworkType type) => type switch
    {
        FireworkType.Normal => Global.FireworkResourceOne,
        FireworkType.Year => Global.FireworkResourceTwo,
        _ => "",
    };

    public static float GetFireWorkResTime(FireworkType type) => type switch
    {
        FireworkType.Normal => Global.FireworkResourceTimeOne,
        FireworkType.Year => Global.FireworkResourceTimeTwo,
        _ => 0,
    };

    void onVisualLayerChangeEvent(int layerUid)
    {
        // The note was cleared on the way into the layer, so on the way out it has to be read from
        // the world again.
        if (layerUid > 0)
            SetFireworkInfo(0, 0);
        else
            TakeInfo();
    }

    void TakeInfo() => SetFireworkInfo(ZWorld.Instance.GetWorldAttr<long>(EAttrType.AttrFireworkStartTimeSeconds), ZWorld.Instance.GetWorldAttr<int>(EAttrType.AttrFireworkType));
}
