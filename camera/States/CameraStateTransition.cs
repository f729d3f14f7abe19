using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>A way from one state of the camera to another, open while its conditions hold.</summary>
public sealed class CameraStateTransition(CameraStateBase host, ECameraState toState)
{
    readonly List<Predicate<CameraFsmContext>> conditions_ = [];

    /// <summary>Runs between leaving and entering.</summary>
    public event Action<CameraFsmContext>? OnTransition;

    public void AddConditionCheck(Predicate<CameraFsmContext> condition) => conditions_.Add(condition);

    public void ClearConditions() => conditions_.Clear();

    public bool ConditionMeets()
    {
        foreach (var condition in conditions_)
            if (!condition(host.Context))
                return false;
        return true;
    }

    public ECameraState Transit()
    {
        host.Machine.Change(toState, OnTransition);
        return toState;
    }
}
