/*
 * Counts the player's hits from an event and shows the current and the best row in two views. The
 * OnHit handler raises the count and marks a change, and Update, which must be called regularly
 * with the time passed, does the drawing. Init ties the counter to the player entity of that
 * moment; without one, Update does nothing until Init is called again. Uninit must undo it, so
 * that the handler does not stay on the entity.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>Counts the player's blows in a row, while a show of a skill wants them counted.</summary>
public sealed class ZComboCountMgr
{
    const float UPDATE_INTERVAL = 0.1f;
    const string Count = "battle_hit", Most = "combo", HitEvent = "PLAYER_HITS";

    /// <summary>
    /// Kept in a field because Uninit has to remove the same handler that Init added.
    /// </summary>
    readonly ZEventHandler<HitEventData> onPlayerHitEnemy_;
    PlayerEnt? playerEnt_;
    int curComboCount_;
    int maxComboCount_;

    /// <summary>Since the panel was last drawn.</summary>
    float duration_;
    bool countChange_;

    /// <summary>Seconds for which the best row still shows; none while it doesn't.</summary>
    float? maxCountDecay_;

    public ZComboCountMgr() => onPlayerHitEnemy_ = new(_ => AddComboCount());

    /// <summary>
    /// duration_ starts at a full interval, so the first change does not have to wait for one to
    /// pass.
    /// </summary>
    public void Init()
    {
        (curComboCount_, maxComboCount_, duration_, countChange_, maxCountDecay_) = (0, 0, UPDATE_INTERVAL, false, null);
        playerEnt_ = ZEntityMgr.Instance.PlayerEnt;
        playerEnt_?.RegEvent(EEventLocalType.OnHit, onPlayerHitEnemy_);
    }

    public void Uninit()
    {
        playerEnt_?.UnregEvent(EEventLocalType.OnHit, onPlayerHitEnemy_);
        playerEnt_ = null;
    }

    /// <summary>
    /// Starting at 1 makes the very next blow visible: it raises the count to 2, which Open shows
    /// as 1.
    /// </summary>
    public void StartComboCount() => curComboCount_ = 1;

    public void Update(float deltaTime)
    {
        if (playerEnt_ is not { } player)
            return;
        if (player.GetAttr<bool>(EAttrLocalType.EEnableRecordCombo))
        {
            duration_ += deltaTime;
            if (countChange_)
                TellCount();
            countChange_ = false;
        }
        // While a best row is showing, a new request keeps its flag and is taken up after the
        // countdown has ended.
        if (player.GetAttr<bool>(EAttrLocalType.EIsRefreshMaxCombo) && maxCountDecay_ == null)
        {
            Open(Most, "comboNumber", maxComboCount_);
            maxCountDecay_ = ZGlobalMgr<Global>.Instance.MaxComboCountDecayTime;
            player.SetAttr(EAttrLocalType.EIsRefreshMaxCombo, false);
        }
        else if ((maxCountDecay_ -= deltaTime) < 0)
        {
            // Reached when a countdown has run out. Without one, null minus deltaTime stays null,
            // and null < 0 is false.
            StopMaxComboHud();
            maxCountDecay_ = null;
        }
    }

    public void StopComboHud()
    {
        curComboCount_ = 0;
        CallLuaBridge.CloseUI(Count);
    }

    public void StopMaxComboHud()
    {
        maxComboCount_ = 0;
        CallLuaBridge.CloseUI(Most);
    }

    /// <summary>
    /// Scripts hear of every blow, even while rows are not recorded. playerEnt_ is set here because
    /// Uninit removes the handler before it clears the field.
    /// </summary>
    void AddComboCount()
    {
        CallLuaBridge.SendEvent(HitEvent);
        if (!playerEnt_!.GetAttr<bool>(EAttrLocalType.EEnableRecordCombo))
            return;
        curComboCount_++;
        countChange_ = true;
    }

    void TellCount()
    {
        // The best is raised before the interval is checked, so it is right even when the drawing
        // is put off.
        maxComboCount_ = Math.Max(maxComboCount_, curComboCount_);
        if (duration_ <= UPDATE_INTERVAL)
            return;
        duration_ = 0;
        Open(Count, "hitNumber", curComboCount_);
    }

    /// <summary>The first blow begins the row, and is not counted.</summary>
    static void Open(string view, string key, int count)
    {
        if (count < 2)
            return;
        var args = ZDictionary<string, string>.Rent();
        // A count of 5 is shown as "4"; 0 and 1 have returned above.
        args.Add(key, (count - 1).ToString());
        CallLuaBridge.OpenUI(view, args);
        // The dictionary goes back to its pool here, so nothing may hold on to it after OpenUI.
        args.Recycle();
    }
}
