/*
 * Collects the wishes of open templates for one switch in a mixer and writes the winning one, a
 * fixed value or a formula, to the rig.
 */
namespace Orvex.ZGame;

/// <summary>A switch of the rig, as the strongest template wants it.</summary>
struct SwitchedControl
{
    DataMixer<bool> mixer;

    public void Add(in ConfigItem<bool> item, int id, int priority, ref bool value, Dictionary<int, RuntimeTemplate> templateDict) => mixer.AddUsed(item, id, priority);

    public void Remove(in ConfigItem<bool> item, int id, int priority, ref bool value, Dictionary<int, RuntimeTemplate> templateDict) => mixer.RemoveUsed(item, id, priority);

    public void RemoveAll() => mixer.RemoveAll();

    public readonly void ControlCamrig(ref bool value, Dictionary<int, RuntimeTemplate> templateDict)
    {
        // A formula counts as on for anything but 0, so 0.5 is on. One that can't be calculated
        // leaves the switch alone.
        if (mixer.IsUse)
            value = !mixer.IsExpression ? mixer.PrimitiveValue : mixer.TryCalculate(out var result) ? result != 0 : value;
    }
}
