/*
 * Keeps the path effects that are running, one for each path name, and moves them on with every
 * update. PlayEffect loads the path, checks the range of points and hands both to a PathEffect,
 * which from then on owns the path and recycles it in Stop. An effect leaves through StopEffect,
 * called from outside or by Update at its end, or with the whole scene.
 */
using DAraz;
using DAraz.Interface;
using Orvex.ZGame;

namespace Orvex.ZEffect;

/// <summary>Shows ways through the world, each by the name of its path.</summary>
public sealed class ZPathEffectMgr : ZSingleton<ZPathEffectMgr>, ILifecycle, ISceneLifecycle, IUpdate
{
    readonly OrderedDictionary<string, PathEffect> effects = [];

    public void Init() { }

    public void UnInit() => OnLeaveScene();

    public void Update(float deltaTime)
    {
        // Goes backwards because StopEffect takes the entry out: only entries already visited move
        // down.
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            var (name, effect) = effects.GetAt(i);
            if (!effect.Update(deltaTime))
                StopEffect(name);
        }
    }

    public void OnLeaveScene()
    {
        foreach (var effect in effects.Values)
            effect.Stop();
        effects.Clear();
    }

    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnEndSwitchScene() { }

    /// <summary>The whole path, over and over.</summary>
    public void PlayEffect(string pathName, float speed) => PlayEffect(pathName, 0, 0, speed, false, 0);

    /// <summary>A path that is shown already goes on as it is.</summary>
    /// <param name="endIndex">0 for the last point, if the first is 0 too</param>
    /// <param name="interval">seconds between two runs</param>
    public void PlayEffect(string pathName, int startIndex, int endIndex, float speed, bool isPlayOnce, float interval)
    {
        if (string.IsNullOrEmpty(pathName))
        {
            ZDebug.LogError("[PathEffectInfo] PathWay name is null!");
            return;
        }
        // The name is looked up before loading, so no second path is loaded that nobody would
        // recycle.
        if (effects.ContainsKey(pathName) || Load(pathName) is not { } way)
            return;
        var last = way.Points.Count - 1;
        endIndex = Math.Min(endIndex, last);
        // With 5 points, 1 to 9 becomes 1 to 4, and 2 to 0 is refused. A path without points is
        // refused too, as its last index is -1.
        if (startIndex < 0 || endIndex < startIndex)
        {
            ZDebug.LogError($"[PathEffectInfo] PathWayItem startIndex:{startIndex} or endIndex:{endIndex} is invalid. path:{pathName} ");
            // No PathEffect has taken the path over yet, so it is given back here.
            way.Recycle();
            return;
        }
        effects.Add(pathName, new(way, startIndex, startIndex == 0 && endIndex == 0 ? last : endIndex, speed, isPlayOnce, interval));
    }

    public void StopEffect(string pathName)
    {
        if (effects.Remove(pathName, out var effect))
            effect.Stop();
    }

    static ZPathWayItemBase? Load(string name)
    {
        if (ClientPathWayJSONSerialize.PathWayCheckExist(name))
            return ClientPathWayJSONSerialize.PathWayBinaryDeSerialize(name);
        if (ClientPathWayJSONSerialize.TranslatePathCheckExist(name))
            return ClientPathWayJSONSerialize.TranslatePathDeSerialize(name);
        ZDebug.LogError($"[EffectPathItem] Path name is invalid, name:{name}");
        return null;
    }
}
