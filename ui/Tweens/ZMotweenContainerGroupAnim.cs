/*
 * Plays a list of containers in batches, with a pause between them. Containers are registered
 * after Init has rented the list; Restart or DoByGroup then looks up the rule for GroupAnimType,
 * works out the batch size and starts asyncPlayByNum. One cancel source stands for the running
 * sequence, so giving it back is how a new start, ClearAll or UnInit stops the old one.
 */
using Orvex.Utility;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lets the items of a list appear one after the other, or row by row.</summary>
public sealed class ZMotweenContainerGroupAnim : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZMotweenContainerGroupAnim";
    public const string SHORT_NAME = "TweenContainerGroupAnim";

    /// <summary>Chooses the rule.</summary>
    public MotweenAnimType GroupAnimType = MotweenAnimType.Open;

    /// <summary>What the members play.</summary>
    public MotweenAnimType MemberAnimType = MotweenAnimType.Open;

    [SerializeField] ZRuleDictionary ruleDict_ = new();

    bool initDirty_;
    ZList<ZMotweenProviderContainer>? playList_;
    ZCancelSource? cancelSource_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        playList_ = ZList<ZMotweenProviderContainer>.Rent();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // Has to come before the list is given back, as a waiting sequence still reads it.
        ClearAll();
        ZList<ZMotweenProviderContainer>.Return(ref playList_);
    }

    public void ClearAll()
    {
        ZCancelSource.Return(ref cancelSource_);
        playList_?.Clear();
    }

    /// <summary>
    /// Ignored until Init has rented the list.
    /// </summary>
    public void AddTweenContainer(ZMotweenProviderContainer container) => playList_?.Add(container);

    /// <summary>
    /// Those behind it move up one place, which a running sequence sees at its next batch.
    /// </summary>
    public void ClearTweenContainer(ZMotweenProviderContainer container) => playList_?.Remove(container);

    /// <summary>
    /// Does not cancel a running sequence; it finds the list empty after its delay and ends.
    /// </summary>
    public void ClearAllTweenContainers() => playList_?.Clear();

    public void Restart() => DoByGroup(static (container, animType) => container.Restart(animType));

    /// <summary>Ends a sequence that is going on.</summary>
    public void DoByGroup(Action<ZMotweenProviderContainer, MotweenAnimType> doFunc)
    {
        if (playList_ == null)
            return;
        // The old sequence stops even if no rule is found for the new one.
        ZCancelSource.Return(ref cancelSource_);
        if (ruleDict_.TryGetValue(GroupAnimType, out var rule))
            asyncPlayByNum(Math.Max(rule.GroupMemberNum * (rule.IsGroupByLine ? CountColumns() : 1), 1), rule, doFunc).Forget();
        else
            ZDebug.LogError("not find " + GroupAnimType + " rule ,please check RuleDict !!!");
    }

    /// <summary>The list may change meanwhile: whoever is at a place when its turn comes plays.</summary>
    public async VeltTask asyncPlayByNum(int num, PlayRule rule, Action<ZMotweenProviderContainer, MotweenAnimType> doFunc)
    {
        // Needed for callers that do not come through DoByGroup.
        ZCancelSource.Return(ref cancelSource_);
        var source = cancelSource_ = ZCancelSource.Rent();
        try
        {
            await ZTaskUtils.Delay(rule.BeforeStartDelay, source.CreateToken());
            // With five containers and num 2 the batches start at 0, 2 and 4, and the last has one
            // member.
            for (var start = 0; start < playList_!.Count; start += num)
            {
                for (var i = start; i < start + num && i < playList_.Count; i++)
                    if (playList_[i])
                        doFunc(playList_[i], MemberAnimType);
                // A last batch that is exactly full does not stop here: it waits once more, so
                // containers added meanwhile get their turn.
                if (start + num > playList_.Count)
                    break;
                await ZTaskUtils.Delay(rule.GroupPlayDelta, source.CreateToken());
            }
            ZCancelSource.Return(ref cancelSource_);
        }
        catch (ZCancelException)
        {
            // The next sequence has begun, or nobody wants one any more.
        }
        catch (Exception e)
        {
            ZDebug.LogError("AsyncPlay error: {0}", e.ToString());
            // A cancelled run skips this, since the field may already hold the source of the next
            // one.
            ZCancelSource.Return(ref cancelSource_);
        }
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    /// <summary>A grid that has just been filled has not counted them yet.</summary>
    int CountColumns()
    {
        if (GetComponent<ZGridLayoutGroup>() is not { } grid)
            return 1;
        // Lays the grid out at once, so that ColumnCount fits the present items.
        LayoutRebuilder.ForceRebuild((RectTransform)Transform);
        return Math.Max(grid.ColumnCount, 1);
    }
}
