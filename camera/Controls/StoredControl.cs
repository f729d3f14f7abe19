namespace Orvex.ZGame;

/// <summary>A setting of the rig that is taken over whole from the strongest template.</summary>
struct StoredControl<T>
{
    DataMixer<T> mixer;

    public void Add(in ConfigItem<T> item, int id, int priority, ref T value, Dictionary<int, RuntimeTemplate> templateDict) => mixer.AddUsed(item, id, priority);

    public void Remove(in ConfigItem<T> item, int id, int priority, ref T value, Dictionary<int, RuntimeTemplate> templateDict) => mixer.RemoveUsed(item, id, priority);

    public void RemoveAll() => mixer.RemoveAll();

    public readonly void ControlCamrig(ref T value, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (mixer.IsUse)
            value = mixer.PrimitiveValue;
    }
}
