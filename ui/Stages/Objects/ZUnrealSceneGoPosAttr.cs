namespace Orvex.ZUi;

/// <summary>A place that a screen tells and objects of the stage follow.</summary>
public sealed class ZUnrealSceneGoPosAttr
{
    readonly List<Action<Vector3>?> actions = [];
    Vector3? place;

    public void RegisterAction(Action<Vector3>? callback)
    {
        if (place is { } known)
            callback?.Invoke(known);
        actions.Add(callback);
    }

    public void UnRegisterAction(Action<Vector3>? callback) => actions.Remove(callback);

    /// <summary>Listeners may come and go meanwhile.</summary>
    public void SetPos(Vector3 pos)
    {
        place = pos;
        for (var i = 0; i < actions.Count; i++)
            actions[i]?.Invoke(pos);
    }
}
