/*
 * Add and Remove keep a mixer and a transition up to date, from which ControlCamrig writes the
 * number; both change the struct in place, so it must not be worked on as a copy.
 */
namespace Orvex.ZGame;

/// <summary>A number of the rig that moves to what the strongest template wants, along that template's curve.</summary>
struct BlendedControl
{
    DataMixer<float> mixer;
    FloatTransition transition;

    public void Add(in ConfigItem<float> item, int id, int priority, ref float value, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (item.IsUse)
            CameraDefine.AddFloatTemplate(id, priority, item, templateDict, value, ref mixer, ref transition);
    }

    public void Remove(in ConfigItem<float> item, int id, int priority, ref float value, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (item.IsUse)
            CameraDefine.RemoveFloatTemplate(id, priority, item, templateDict, value, ref mixer, ref transition);
    }

    public void RemoveAll() => mixer.RemoveAll();

    public readonly void ControlCamrig(ref float value, Dictionary<int, RuntimeTemplate> templateDict)
    {
        // A template without duration has no curve to follow and sets its target at once. If the
        // target can't be found, or the template is no longer listed, the number stays.
        if (mixer.IsUse && templateDict.TryGetValue(mixer.Id, out var template))
            value = template.Config.duration != 0 ? transition.At(template.CurveValue) : CameraDefine.TryTarget(mixer, out var target) ? target : value;
    }
}
