/*
 * Spreads the values of a template over the fields that mix them, and takes them back when it
 * goes. A subclass registers its floats once as pairs of field and config getter, and the loops
 * here serve them all; what is not a float goes through the abstract Add and Remove. Between
 * adding and removing, UpdateData must run for each turn so that the fields move.
 */
namespace Orvex.ZGame;

/// <summary>Values of the camera that open templates set, each by the strongest of them.</summary>
public abstract class CameraMovementDataFields : ICameraMovementDataField
{
    private protected delegate ref readonly ConfigItem<float> Member(Data_P_ZG_CameraMovementDataField_Config config);

    (DataFloatField Field, Member Item)[] floats = [];

    /// <summary>
    /// Replaces the whole table, so a subclass must pass all its floats in one call.
    /// </summary>
    private protected void Register(params (DataFloatField, Member)[] fields) => floats = fields;

    /// <param name="templateDict">Holds the template already.</param>
    public void AddByConfig(CameraMovementDataConfigBase? source, int id, int priority, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (source is not Data_P_ZG_CameraMovementDataField_Config config)
            return;
        // Throws if the id is missing, even when the config sets no float.
        var template = templateDict[id];
        foreach (var (field, item) in floats)
        {
            ref readonly var wanted = ref item(config);
            if (wanted.IsUse)
                field.Add(id, priority, wanted, template);
        }
        Add(config, id, priority);
    }

    public void RemoveByConfig(CameraMovementDataConfigBase? source, int id, int priority, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (source is not Data_P_ZG_CameraMovementDataField_Config config)
            return;
        foreach (var (field, item) in floats)
        {
            ref readonly var wanted = ref item(config);
            // The field gets the dictionary here, not one template, so this method makes no lookup
            // that could throw.
            if (wanted.IsUse)
                field.Remove(id, priority, wanted, templateDict);
        }
        Remove(config, id, priority);
    }

    public virtual void RemoveAll()
    {
        foreach (var (field, _) in floats)
            field.RemoveAll();
    }

    /// <param name="turn">EarlyTick, Tick or LateTick</param>
    public void UpdateData(ECameraTriggerType turn, Dictionary<int, RuntimeTemplate> templateDict)
    {
        foreach (var (field, _) in floats)
            field.Update(turn, templateDict);
    }

    private protected abstract void Add(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority);

    private protected abstract void Remove(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority);
}
