/*
 * Turns the pinch attributes into bone scales in three steps. ReadSliders builds the entries from
 * the body config, UpdateAttrChange computes their Value and has UpdateBones add the differences
 * to the scales in pinchGaleData_, and ApplyScale copies those to the bones. Value is what a
 * slider wants, Applied what has been added already. Slider i stands for item i + 1 of the config
 * and for the attribute EModelPinchHeight + i, so both must keep the same order.
 */
using System.Runtime.InteropServices;
using DAraz;
using Orvex.Utility;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// From where the sliders stand to the scales of bones. Only what a slider changed since the last time is added to them.
partial class PinchComp
{
    const float SCALE = 0.01f;

    readonly List<BodySlider> modifedValue_ = [];
    /// <summary>
    /// True while the config of a cutscene rules. Then UpdateAttrChange computes just the
    /// EModelPinchFemaleChest slider, and the others keep the Value they have.
    /// </summary>
    bool isCutReadPinching_;

    /// <summary>Writes all scales to the bones.</summary>
    public void ApplyScale()
    {
        if (Model.ModelGoComp?.ModelScenode is not { } body || !pinchGaleData_.ModifedLocalScale.IsCreated)
            return;
        // The key is the hash and the value the name, as UpdateBones fills it in. Bones that no
        // slider has changed are left alone.
        foreach (var (bone, name) in pinchName2Hash_)
            if (pinchGaleData_.ModifedLocalScale.TryGetValue(bone, out var scale))
                body.SetLocalScale(name, scale);
        // Others look at the face of this body.
        body.SetLocalPosition("lookatface_point", new(0, LookAtUtil.ToLocal(Model, Model.GetHeadPosition()).Y + 0.05f, 0));
    }

    /// <summary>
    /// Reads the stored scale and not the bone, so ApplyHeight has no influence on it. A bone
    /// without an entry counts as 1.
    /// </summary>
    Vector3 GetLocalScale(string bone) =>
        pinchGaleData_.ModifedLocalScale.IsCreated && pinchGaleData_.ModifedLocalScale.TryGetValue(ZMisc.Hash33(bone), out var scale) ? scale : Vector3.One;

    void ReadSliders()
    {
        // The new entries know nothing of what the old ones applied. Scales still stored have to
        // be reset before, as ApplyPinchConfig does, or they would count twice.
        modifedValue_.Clear();
        if (ZModelStringPool.Instance.PinchBodyConfig is not { } config)
            return;
        var (_, sex, build) = Row;
        var isWoman = sex == (int)EModelGender.EF;
        // Half of a width given in hundredths: 40 becomes 0.2. Without a build it is 0.5.
        var usual = (build == EModeBuild.ENone ? 1 : config.WidthOf(build, isWoman) * SCALE) / 2;
        var (widths, sections) = (config.PinchData.WidthsOf(build, isWoman), config.PinchData.SectionsOf(build, isWoman));
        for (var item = 1; item < config.PinchData.items.Count; item++)
        {
            // A negative width in the table means that the item has none of its own and takes the
            // usual one.
            var hasOwn = build != EModeBuild.ENone && item < widths.Count && widths[item] >= 0;
            modifedValue_.Add(new()
            {
                Width = hasOwn ? widths[item] * SCALE / 2 : usual,
                Section = build != EModeBuild.ENone && item < sections.Count ? sections[item] : Vector2.One,
            });
        }
    }

    void UpdateAttrChange(bool restartSwinging)
    {
        Model.AnimHeadComp?.StartPauseGraph();
        if (restartSwinging)
            Model.GetZModelComp<DynamicBoneComp>()?.SetDynamicBoneEnableForce(false);
        KeepFaceInPicture();
        for (var i = 0; i < Math.Min(modifedValue_.Count, EModelPinchWristSize - EModelPinchHeight + 1); i++)
            if (EModelPinchHeight + i is var type && (!isCutReadPinching_ || type == EModelPinchFemaleChest))
                modifedValue_[i] = modifedValue_[i] with { Value = ValueOf(type, i) };
        UpdateBones();
        Model.RenderComp?.CalRenderHeight();
        if (restartSwinging)
            Model.GetZModelComp<DynamicBoneComp>()?.SetDynamicBoneEnableForce(true);
    }

    float ValueOf(EAttrModelType type, int slider)
    {
        // The width of the hips moves two.
        var wanted = Model.GetAttr<float>(type == EModelPinchCrotchFatThin ? EModelPinchCrotchWidth : type);
        var (width, section) = (modifedValue_[slider].Width, modifedValue_[slider].Section);
        var start = (cutsPinchValueConfig_ ?? pinchValueConfig_) is { } config && slider + 1 < config.Value.Count ? config.Value[slider + 1] : 0;
        // With a build, wanted 0.5, section.Y 0.8, width 0.2 and start 0.1 give 0.5 * 0.8 * 0.2 +
        // 0.1 = 0.18. Without a build the start is scaled by the width too: at width 0.5 and
        // section 1 the same input gives 0.25 + 0.05 = 0.3.
        return wanted * (wanted > 0 ? section.Y : section.X) * width + (Row.Build == EModeBuild.ENone ? start * width : start);
    }

    void UpdateBones()
    {
        if (ZModelStringPool.Instance.PinchBodyConfig is not { } config)
            return;
        var next = 0;
        for (var i = 0; i < modifedValue_.Count; i++)
        {
            var (first, count) = (next, config.PinchData.items[i + 1].modifys);
            // The bones of all sliders lie in one list, one slider after the other. This has to
            // advance before the continue below, or later sliders would get the wrong bones: with
            // counts 2 and 3 the second slider takes entries 2 to 4.
            next += count;
            // Going from 0.18 to 0.3 adds 0.12, and a second call without a new Value adds
            // nothing.
            var change = modifedValue_[i].Value - modifedValue_[i].Applied;
            if (change == 0)
                continue;
            pinchGaleData_.HasDoneSet.Clear();
            pinchGaleData_.ChangeTransDict.Clear();
            foreach (var item in CollectionsMarshal.AsSpan(config.PinchData.modifyitems).Slice(first, count))
            {
                var (parent, bone) = (ZMisc.Hash33(item.parentName), ZMisc.Hash33(item.name));
                pinchName2Hash_[bone] = item.name;
                ZPinchUtils.AddValue(ref pinchGaleData_, item.NotInheritFather, parent, bone, change * item.section, (int)item.type);
            }
            modifedValue_[i] = modifedValue_[i] with { Applied = modifedValue_[i].Value };
        }
    }

    void ResetScales()
    {
        // The names are needed here, so the bones go back to 1 before the dictionary is cleared.
        if (Model.ModelGoComp?.ModelScenode is { } body)
            foreach (var name in pinchName2Hash_.Values)
                body.SetLocalScale(name, Vector3.One);
        pinchName2Hash_.Clear();
        if (pinchGaleData_.ModifedLocalScale.IsCreated)
            pinchGaleData_.ModifedLocalScale.Clear();
    }
}
