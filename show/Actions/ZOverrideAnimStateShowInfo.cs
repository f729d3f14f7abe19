/*
 * Adds the record's state overrides to the list on the host's model, and takes them out again when
 * the info is recycled rather than when it stops. The ids and the model noted in OnShow tell
 * OnRecycle what to remove and from where.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Other moves take the place of some of the body's own.</summary>
public sealed class ZOverrideAnimStateShowInfo : ZShowInfo<ZOverrideAnimStateShowInfo, OverrideAnimStateData>
{
    /// <summary>
    /// Ids of the entries this info added, so that those of others survive its removal.
    /// </summary>
    readonly HashSet<ulong> overrideUuid_ = [];
    ZModel? model_;

    protected override void OnShow()
    {
        if (Data.Share.OverrideStates is not { Count: > 0 } states || Host?.Model is not { } model)
            return;
        // Kept because OnRecycle works on this model and does not ask the host again.
        model_ = model;
        var list = ZList<AnimOverrideData>.Rent();
        foreach (var state in states)
        {
            var own = AnimOverrideData.Get();
            (own.StateType, own.OriginState, own.OverrideIndex) = ((EAnimStateType)state.AnimStateType, state.OriginState, state.OverrideIndex);
            overrideUuid_.Add(own.Uuid);
            list.Add(own);
        }
        // Own entries go before those already there: with X present and A and B added, the list
        // becomes A, B, X, and recycling leaves X.
        if (model.GetAttr<ZList<AnimOverrideData>>(EAttrModelType.EModelAnimOverrideList) is { } present)
            list.AddRange(present);
        model.SetAttr(EAttrModelType.EModelAnimOverrideList, list);
        ZList<AnimOverrideData>.Return(ref list!);
    }

    public override void OnRecycle()
    {
        if (overrideUuid_.Count > 0 && model_?.GetAttr<ZList<AnimOverrideData>>(EAttrModelType.EModelAnimOverrideList) is { } present)
        {
            var rest = ZList<AnimOverrideData>.Rent();
            foreach (var state in present)
                if (!overrideUuid_.Contains(state.Uuid))
                    rest.Add(state);
            model_.SetAttr(EAttrModelType.EModelAnimOverrideList, rest, ignoreCompare: true);
            ZList<AnimOverrideData>.Return(ref rest!);
        }
        // Cleared even when nothing was removed, so that the next use does not take out entries by
        // old ids.
        overrideUuid_.Clear();
        model_ = null;
        base.OnRecycle();
    }
}
