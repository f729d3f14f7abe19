/*
 * Holds which transitions a body can play for each state of a layer, and picks the one to use.
 * Templates and single transitions are merged into the layer's Transitions, where entry 0 is the
 * usual one and later entries are alternatives. Lookups go through TransitionOf to EntryOf, which
 * lets animOverrideDatas_ choose an alternative. Adding, removing and clearing transitions does
 * nothing while the controller is not enabled, so Find enables it before it adds a template.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

// What there is to play.
partial class ZAnimController
{
    readonly List<AnimOverrideData> animOverrideDatas_ = [];

    public void ChangeAnimOverrideData(ZList<AnimOverrideData>? list)
    {
        // Null keeps the records as they are; an empty list removes them.
        if (list == null)
            return;
        animOverrideDatas_.Clear();
        animOverrideDatas_.AddRange(list);
    }

    /// <summary>Goes over what was added before: a single entry takes the place of the first, several of all.</summary>
    public void AddAnimTemplate(ZAnimTemplate template)
    {
        if (!Enabled || !template)
            return;
        foreach (var (state, entries) in template.BaseDict)
            Merge(Base, (int)state, entries);
        foreach (var (state, entries) in template.UpperDict)
            Merge(Upper, (int)state, entries);
        foreach (var (state, entries) in template.AdditiveDict)
            Merge(Additive, (int)state, entries);
    }

    public void ClearAnimTemplate()
    {
        if (!Enabled)
            return;
        foreach (var layer in layers_)
            layer.Transitions.Clear();
        // The layers keep their State, so the upper and additive end handlers check that as well
        // as this record.
        controllerState_ = default;
    }

    /// <summary>Takes the place of the state's own entry; others stay.</summary>
    public void AddBaseTransition(EAnimBase state, PlayTransition transition)
    {
        if (Enabled)
            Merge(Base, (int)state, [new(transition)]);
    }

    public void RemoveBaseTransition(EAnimBase state)
    {
        if (!Enabled || !Base.Transitions.TryGetValue((int)state, out var entries))
            return;
        // With alternatives present only slot 0 is emptied: removing it would shift the others,
        // and OverrideIndex 2 would then point at what was entry 3.
        if (entries.Count < 2)
            Base.Transitions.Remove((int)state);
        else
            entries[0] = null;
    }

    /// <summary>That of a part which hangs on a body.</summary>
    public static ZAnimController? Find(ZModelScenodeBase? part, EModelLod lod, ZAnimTemplate? template)
    {
        if (ZModelScenode.Find<ZAnimController>(part) is not { } found)
            return null;
        found.Enabled = true;
        found.CullingMode = lod == EModelLod.EUi ? AnimatorCullingMode.AlwaysAnimate : AnimatorCullingMode.CullUpdateTransforms;
        if (template != null)
            found.AddAnimTemplate(template);
        return found;
    }

    public bool Has(EAnimBase state) => TransitionOf(Base, (int)state) != null;

    static void Merge(AnimLayerPlay layer, int state, ZAnimTplTrans[] entries)
    {
        if (!layer.Transitions.TryGetValue(state, out var known))
            layer.Transitions.Add(state, known = new(entries.Length));
        for (var i = 0; i < entries.Length; i++)
            if (i < known.Count)
                known[i] = entries[i];
            else
                known.Add(entries[i]);
        // With a, b, c known, a single x gives x, b, c, while x, y gives just x, y; otherwise an
        // override could still reach the old c.
        if (entries.Length != 1 && known.Count > entries.Length)
            known.RemoveRange(entries.Length, known.Count - entries.Length);
    }

    PlayTransition? TransitionOf(AnimLayerPlay layer, int state) => EntryOf(layer, state)?.Translation;

    /// <summary>The first record that speaks of a state which the body has decides, even if its number leads nowhere.</summary>
    ZAnimTplTrans? EntryOf(AnimLayerPlay layer, int state)
    {
        if (!layer.Transitions.TryGetValue(state, out var entries) || entries.Count == 0)
            return null;
        // StateType counts one higher than the layer's number. The cast to uint turns -1 into a
        // huge number, so with three entries the indexes 0 to 2 pick an entry, while -1 or 3 fall
        // back to entry 0.
        foreach (var data in animOverrideDatas_)
            if (data.OriginState == state && (int)data.StateType == (int)layer.Layer + 1)
                return entries.Count > 1 && (uint)data.OverrideIndex < (uint)entries.Count ? entries[data.OverrideIndex] : entries[0];
        return entries[0];
    }
}
