/*
 * Moves a model's alpha between two values over a set time, one step for each Update. It works
 * only while DisappearType is EChangeAlpha, with currentTime_ carrying the progress. When the time
 * is up, it resets the type here and on the model.
 */
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets the model fade away, or come back, within some time.</summary>
public sealed class ModelDisappearComp : ZModelComp, IUpdate
{
    float currentTime_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    public EDisappearType DisappearType { get; set; }

    protected override void OnCreate() => DisappearType = (EDisappearType)Model.GetAttr<uint>(EAttrModelType.EDisappearType);

    protected override void OnDestroy() => (currentTime_, DisappearType) = (0, EDisappearType.Normal);

    public void Update(float deltaTime)
    {
        if (DisappearType != EDisappearType.EChangeAlpha)
            return;
        var data = Model.GetAttr<ModelDisappearData>(EAttrModelType.EModelDisappearData);
        changeAlpha(data);
        // The alpha is set before the time advances, so a fade with a real duration begins exactly
        // at StartValue, and its last update, with the share clamped to 1, lands on EndValue.
        if (currentTime_ < data.DurationTime)
        {
            currentTime_ += deltaTime;
            return;
        }
        // What it has faded to stays.
        (currentTime_, DisappearType) = (0, EDisappearType.Normal);
        Model.SetAttr(EAttrModelType.EDisappearType, 0u);
    }

    void changeAlpha(ModelDisappearData data)
    {
        // A duration of about zero counts as finished, which avoids dividing by it.
        var share = Mathf.Approximately(data.DurationTime, 0) ? 1 : Math.Clamp(currentTime_ / data.DurationTime, 0, 1);
        var gone = data.StartValue + (data.EndValue - data.StartValue) * share;
        // The values say how much is gone: 0.25 gives an alpha of 0.75.
        ZModelHelper.SetAlpha(Model, EModelRenderMask.All, Math.Clamp(1 - gone, 0, 1), EModelAlphaSourceType.EDisappear, true);
    }
}
