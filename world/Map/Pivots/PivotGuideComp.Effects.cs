/*
 * Shows the guiding light as a chain of three effects whose slots lie in effects_, in the order
 * they play. Lead creates all three at once, and OnEffectLoaded hides those whose turn has not
 * come. When one ends, OnEffectDestroy empties its slot and switches the next on. UpdateEffects
 * moves the loaded ones together and ends the one whose time is up. An Id of 0 marks an empty
 * slot, and the whole chain relies on it.
 */
using Halvor;
using Orvex.Utility;
using Orvex.ZEffect;
using VeltEngine;

namespace Orvex.ZGame;

// A light before the player, in the direction of the goal: it appears, stays and disappears as three effects, of which one is seen at a time.
partial class PivotGuideComp
{
    /// <summary>
    /// These are indexes into effects_, and IsTurnOf and OnEffectDestroy reach the neighbours by
    /// part - 1 and part + 1, so the order matters.
    /// </summary>
    const int Appear = 0, Stay = 1, Disappear = 2;
    const float MAX_EFFECT_TIME = 100, LERP_SPEED = 10, Nowhere = 1e-5f;

    internal readonly GuideEffect[] effects_ = [new(), new(), new()];
    Vector3 curEffectPos_;
    Quaternion curEffectRot_ = Quaternion.Identity;

    void Lead()
    {
        // The light jumps to its place only if no effect is left; otherwise it glides on from
        // where it is.
        if (Array.TrueForAll(effects_, static effect => effect.Id == 0))
            (curEffectPos_, curEffectRot_) = GetEffectPosAndRot();
        Create(Appear, Global.SettingoffGuideEffectStart);
        Create(Stay, Global.SettingoffGuideEffectLoop);
        Create(Disappear, Global.SettingoffGuideEffectEnd);
    }

    /// <summary>The last effect still plays.</summary>
    void StopLeading()
    {
        // Stay goes before Appear: if it were still loaded when Appear ends, OnEffectDestroy would
        // switch it on.
        DestroyEffect(effects_[Stay].Id);
        DestroyEffect(effects_[Appear].Id);
    }

    void ClearEffects()
    {
        // With Shown cleared first, and the effects destroyed from last to first, no ending effect
        // can switch on its successor. The ids are zeroed at the end, so a late callback finds no
        // slot.
        foreach (var effect in effects_)
            effect.Shown = null;
        for (var i = Disappear; i >= Appear; i--)
            DestroyEffect(effects_[i].Id);
        foreach (var effect in effects_)
            (effect.Id, effect.Left) = (0, 0);
    }

    void Create(int part, string address)
    {
        DestroyEffect(effects_[part].Id);
        var context = EffectContext.Rent(address, EEffectType.Normal, EShowInfoType.EAttack);
        (context.Position, context.Rotation, context.AllowMove, context.DestroyTime) = (curEffectPos_, curEffectRot_, false, MAX_EFFECT_TIME);
        (context.OnLoaded, context.OnDestroy) = (OnEffectLoaded, OnEffectDestroy);
        // Set before AddEffect, so that OnEffectLoaded finds the slot even if it is called at
        // once.
        effects_[part].Id = context.Uid;
        ZEffectManager.Instance.AddEffect(Host, context);
    }

    void OnEffectLoaded(long effectId)
    {
        // An effect that was replaced while it loaded has no slot any more and is ignored.
        var part = PartOf(effectId);
        if (part < 0 || ZEffectManager.Instance.GetEffect(effectId) is not { } effect)
            return;
        effects_[part].Left = part == Stay ? Global.SettingoffGuideTime : effect.Context!.AssetConfigData.MaxDuration;
        effects_[part].Shown = effect.GetGo();
        // One that loads early stays hidden until OnEffectDestroy switches it on; one that loads
        // after its turn has come is shown here.
        effects_[part].Shown?.SetActive(IsTurnOf(part));
    }

    void OnEffectDestroy(long effectId)
    {
        var part = PartOf(effectId);
        if (part < 0)
            return;
        (effects_[part].Id, effects_[part].Left, effects_[part].Shown) = (0, 0, null);
        // The first test also keeps part + 1 inside the array. A successor that is not loaded yet
        // is shown by OnEffectLoaded later.
        if (part == Disappear || effects_[part + 1].Shown is not { } next)
            return;
        next.SetActive(true);
        Place(next);
    }

    int PartOf(long effectId) => Array.FindIndex(effects_, effect => effect.Id == effectId);

    /// <summary>Each waits for the end of the one before it.</summary>
    bool IsTurnOf(int part) => part == Appear || effects_[part - 1].Id == 0;

    void UpdateEffects(float deltaTime)
    {
        if (Array.TrueForAll(effects_, static effect => effect.Shown == null))
            return;
        var (position, rotation) = GetEffectPosAndRot();
        // A frame of 0.02 seconds covers 0.2 of the remaining way; from 0.1 seconds on the light
        // is at its goal at once.
        var share = Math.Clamp(Time.DeltaTime * LERP_SPEED, 0, 1);
        curEffectPos_ = Vector3.Lerp(curEffectPos_, position, share);
        curEffectRot_ = Quaternion.Lerp(curEffectRot_, rotation, share);
        for (var i = Appear; i <= Disappear; i++)
        {
            var effect = effects_[i];
            if (effect.Shown is not { } shown)
                continue;
            Place(shown);
            // The order of the tests matters: time runs only for the effect whose turn it is. One
            // that starts with 0 is not counted down and ends by itself.
            if (effect.Left > 0 && IsTurnOf(i) && (effect.Left -= deltaTime) <= 0)
                DestroyEffect(effect.Id);
        }
    }

    (Vector3 Position, Quaternion Rotation) GetEffectPosAndRot()
    {
        var model = Host.Model!;
        var position = model.GetAttrGoPosition();
        // Needs a host with a model. For a player at x 0, z 0, a pivot at x 0, z 50 on the same
        // height and a guide distance of 3, the light stands at x 0, z 3 at chest height. Almost
        // on the pivot there is no direction to normalise, so it stays at the player.
        var way = curPivotPos_ - position;
        var target = way.Length > Nowhere ? position + way.Normalized * Global.SettingoffGuideDistance : position;
        return (new(target.X, model.ModelGoComp!.ChestPos.Y, target.Z), ZMathExtension.LookRotation(way));
    }

    void Place(Scenode shown) => (shown.Transform.Position, shown.Transform.Rotation) = (curEffectPos_, curEffectRot_);

    void DestroyEffect(long effectId)
    {
        // An empty slot has Id 0 and needs no event, and a host that is being destroyed is sent
        // none.
        if (effectId >= 1 && !Host.IsDestroying)
            Host.FireEvent(EEventLocalType.EffectDelete, effectId);
    }

    internal sealed class GuideEffect
    {
        public long Id;

        /// <summary>Seconds; none for one that ends by itself.</summary>
        public float Left;
        public Scenode? Shown;
    }
}
