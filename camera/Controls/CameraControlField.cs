/*
 * Checks the type of a record once for all controls, so that derived classes see only their own
 * TConfig in Add and Remove and need no casts.
 */
namespace Orvex.ZGame;

/// <summary>Takes records of its own kind and passes over all others.</summary>
public abstract class CameraControlField<TConfig, T> : ICameraMovementControlField<T> where TConfig : CameraMovementControlConfigBase
{
    public void AddByConfig(CameraMovementControlConfigBase? sourceConfig, int id, int priority, ref T target, Dictionary<int, RuntimeTemplate> templateDict)
    {
        // The type must match exactly: a record of a class derived from TConfig is passed over,
        // and so is null.
        if (sourceConfig?.GetType() == typeof(TConfig))
            Add((TConfig)sourceConfig, id, priority, ref target, templateDict);
    }

    public void RemoveByConfig(CameraMovementControlConfigBase? sourceConfig, int id, int priority, ref T target, Dictionary<int, RuntimeTemplate> templateDict)
    {
        // This must stay the same test as for adding, or a template would leave its wish behind.
        if (sourceConfig?.GetType() == typeof(TConfig))
            Remove((TConfig)sourceConfig, id, priority, ref target, templateDict);
    }

    public abstract void RemoveAll();

    public abstract void ControlCamrig(ref T target, Dictionary<int, RuntimeTemplate> templateDict);

    protected abstract void Add(TConfig config, int id, int priority, ref T target, Dictionary<int, RuntimeTemplate> templateDict);

    protected abstract void Remove(TConfig config, int id, int priority, ref T target, Dictionary<int, RuntimeTemplate> templateDict);
}
