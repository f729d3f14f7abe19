using DAraz;
using VeltEngine;
namespace Orvex.ZGame;

/// <summary>Values of the camera that open templates set, each by the strongest of them.</summary>
public abstract class CameraMovementDataFields
{
    (DataFloatField Field, Func<Data_P_ZG_CameraMovementDataField_Config, ConfigItem<float>> Item)[] floats = [];

    private protected void Register(params (DataFloatField, Func<Data_P_ZG_CameraMovementDataField_Config, ConfigItem<float>>)[] fields) => floats = fields;

    /// <param name="templateDict">Holds the template already.</param>
    public void AddByConfig(CameraMovementDataConfigBase? source, int id, int priority, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (source is not Data_P_ZG_CameraMovementDataField_Config config)
            return;
        var template = templateDict[id];
        foreach (var (field, item) in floats)
            if (item(config) is { IsUse: true } used)
                field.Add(id, priority, used, template);
        Add(config, id, priority);
    }

    public void RemoveByConfig(CameraMovementDataConfigBase? source, int id, int priority, Dictionary<int, RuntimeTemplate> templateDict)
    {
        if (source is not Data_P_ZG_CameraMovementDataField_Config config)
            return;
        foreach (var (field, item) in floats)
            if (item(config) is { IsUse: true } used)
                field.Remove(id, priority, used, templateDict);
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
