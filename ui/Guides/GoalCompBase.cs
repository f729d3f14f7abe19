/*
 * Writes the distance from the player to a goal on a label, a few times a second. SetGoalPos
 * stores the goal and registers with ZUiRoot, whose calls of UpdateWidget gather time until Tell
 * is due. ClearGoal only drops the goal; the next UpdateWidget then returns true.
 */
using Cysharp.Text;
using Orvex.Module;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Tells how far it is to a goal, and whether that lies above or below.</summary>
public sealed class GoalCompBase : VeltBehaviour, IWidget, IWidgetUpdater
{
    public ZSdftText? lab_distance_;

    /// <summary>Less counts as the same height.</summary>
    [SerializeField] float MAX_Y_DIFF = 2;
    [SerializeField] float updateInterval_ = 0.2f;

    Vector3 goalPos_;
    bool hasGoal_;
    /// <summary>
    /// Seconds gathered since the last text, not a point in time. SetGoalPos fills it up, so the
    /// first update with a player writes at once.
    /// </summary>
    float lastUpdateTime_;

    public string DefaultName => nameof(GoalCompBase);
    public string ShortName => "GoalComp";

    public void Init() { }

    public void UnInit()
    {
        // The root may already be gone when this is destroyed, so it is asked for only while it
        // exists.
        if (ZUiRoot.IsCreated)
            ZUiRoot.Instance.UnregisterUpdater(this);
    }

    public void ClearAll() => ClearGoal();

    public void SetGoalPos(float x, float y, float z)
    {
        (goalPos_, hasGoal_, lastUpdateTime_) = (new(x, y, z), true, updateInterval_);
        ZUiRoot.Instance.RegisterUpdater(this);
    }

    /// <summary>The last distance stays on the label.</summary>
    public void ClearGoal() => (goalPos_, hasGoal_, lastUpdateTime_) = (default, false, 0);

    public bool UpdateWidget(float deltaTime)
    {
        if (!hasGoal_)
            return true;
        // He may be away for a moment.
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || (lastUpdateTime_ += deltaTime) < updateInterval_)
            return false;
        // Keeps what is over: with an interval of 0.2, a sum of 0.25 leaves about 0.05 for the
        // next round.
        lastUpdateTime_ %= updateInterval_;
        Tell(player.GetLocalAttrVirtualPos());
        return false;
    }

    protected override void OnDestroy() => UnInit();

    void Tell(Vector3 place)
    {
        if (!lab_distance_)
            return;
        // Positive when the player stands higher, so 10 against a goal at 7 gives 3 and GoalLower.
        // The distance includes the height and is cut, 12.9 to 12.
        var (above, distance) = (place.Y - goalPos_.Y, (int)Vector3.Distance(place, goalPos_));
        using var text = ZString.CreateStringBuilder();
        if (Math.Abs(above) > MAX_Y_DIFF)
            text.AppendFormat(StringPoolManager.Lang(above > 0 ? "GoalLower" : "GoalHigher"), distance);
        else
        {
            text.Append(distance);
            text.Append(StringPoolManager.Lang("GoTargetDistance"));
        }
        lab_distance_!.SetText(text.AsSpan());
    }
}
