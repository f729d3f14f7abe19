/*
 * Runs the countdown bar of one announced mechanic. SetDBMData stores the data and resets the
 * flags; Update then starts the bar, and calls SetIsDead once the server time has reached EndTime.
 * IsInit, IsStart and IsDead hold this state, and OnDisable empties the stored data so that the
 * object can be used again.
 */
using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>Counts down to one thing that a great enemy will do.</summary>
public sealed class DBMItem : VeltBehaviour
{
    const int Second = 1000;

    [SerializeField] ZUIBinder? uiBinder_;
    [SerializeField] ZImageBar? imgBar_;
    [SerializeField] ZSdftText? labName_;

    DBMDataInfo dbmDataInfo_;

    public bool IsInit { get; private set; }
    public bool IsStart { get; private set; }
    public bool IsDead { get; private set; }

    /// <summary>The same announcement again changes nothing.</summary>
    public void SetDBMData(DBMDataInfo dbmDataInfo)
    {
        if (dbmDataInfo.BeginTime == dbmDataInfo_.BeginTime)
            return;
        dbmDataInfo_ = dbmDataInfo;
        (IsInit, IsDead, IsStart) = (true, false, false);
        if (labName_)
            labName_!.text = dbmDataInfo.Name;
    }

    public void SetIsDead()
    {
        if (imgBar_)
            imgBar_!.Stop();
        uiBinder_.Show(false);
        IsDead = true;
    }

    protected override void Start()
    {
        if (!IsStart)
            uiBinder_.Show(false);
    }

    protected override void Update()
    {
        if (!IsInit || IsDead)
            return;
        var now = ZServerTime.Instance.GetServerTime();
        if (now >= dbmDataInfo_.EndTime)
            SetIsDead();
        else if (!IsStart)
            updateDBMItem(now);
    }

    /// <summary>Its next user may have the same time.</summary>
    protected override void OnDisable() => (IsInit, dbmDataInfo_) = (false, default);

    void updateDBMItem(long now)
    {
        IsStart = true;
        uiBinder_.Show(true);
        // Both times are cut to whole seconds before the subtraction: an end at 20500 and now at
        // 12900 give 20 - 12 = 8. With a Duration of 10 the bar then gets 0.8 as its first value.
        var left = (float)(dbmDataInfo_.EndTime / Second - now / Second);
        if (imgBar_)
            imgBar_!.Play(left / dbmDataInfo_.Duration, 0, left, null, 0);
    }
}
