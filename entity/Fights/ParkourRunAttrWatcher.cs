/*
 * Plays the converge effect on the step from not running to running, which it detects by comparing
 * with the value remembered in isParkourRunning_.
 */
namespace Orvex.ZGame;

/// <summary>Shows when the player begins to run ever faster.</summary>
public sealed class ParkourRunAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.EParkourRunning)];

    bool isParkourRunning_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    bool IsRunning => Host.GetAttr<bool>(EAttrLocalType.EParkourRunning);

    /// <summary>
    /// Only remembers the value, so an entity already running at this point plays no effect.
    /// </summary>
    protected override void OnCreate() => isParkourRunning_ = IsRunning;

    public override void OnAttrChanged()
    {
        var isRunning = IsRunning;
        if (isRunning && !isParkourRunning_)
            Host.GetComponent<ParkourShowComp>()?.PlayConvergeEffect();
        isParkourRunning_ = isRunning;
    }
}
