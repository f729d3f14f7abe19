using DAraz;
using DAraz.Interface;
using Orvex.Core;

namespace Orvex.Scene.Interactive;

/// <summary>Tells who walks up to the places of a scene where something can be done, and away from them.</summary>
public sealed class SceneInteractiveMgr : ZSingleton<SceneInteractiveMgr>, ILifecycle, IUpdate
{
    InteractiveObj[] allInteractiveObjs_ = [];
    bool[] allInteractiveState_ = [];

    /// <summary>The object, the number of its place, and whether the player is there.</summary>
    public event Action<int, int, bool>? OnStateChanged;

    public void Init() { }

    public void Setup(List<InteractiveObj> objs) => (allInteractiveObjs_, allInteractiveState_) = ([.. objs], new bool[objs.Count]);

    public void Update(float deltaTime)
    {
        if (!GlobalParameters.SceneInteractivePosistionValid)
            return;
        var position = GameContext.SceneCenterPos;
        // A handler may clear the places.
        for (var i = 0; i < allInteractiveObjs_.Length; i++)
        {
            var place = allInteractiveObjs_[i];
            var isThere = place.Holds(position);
            if (isThere == allInteractiveState_[i])
                continue;
            allInteractiveState_[i] = isThere;
            OnStateChanged?.Invoke(place.Index, place.SubIndex, isThere);
        }
    }

    public void Clear() => (allInteractiveObjs_, allInteractiveState_) = ([], []);

    public void UnInit() => Clear();
}
