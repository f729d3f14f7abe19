/*
 * Reads and writes the settings that steer a model's look-at: speeds, eye angle limits and
 * weights. For speeds and angles a value of 0 or less means unset; OrIfUnset swaps in the default
 * both when reading and when writing, so the getters work on a component still at zero. Weights
 * follow another rule, as 0 is a real weight there and a negative number means no change.
 */
namespace Orvex.ZGame;

// How a model turns its head and eyes. What nobody has set reads as a fixed value, and ends as it began.
public static partial class EntityAttrExtensions
{
    const float LookAtWeightSpeed = 0.05f, LookAtPosSpeed = 0.2f, LookAtEyeAngle = 90;

    public static float GetAttrLookAtWeightSpeed(this ZModel model) => OrIfUnset(LookAt(model).WeightSpeed, LookAtWeightSpeed);

    /// <summary>
    /// A speed of 0 or less stores the default 0.05, which is how a caller resets it.
    /// </summary>
    public static void SetAttrLookAtWeightSpeed(this ZModel model, float speed)
    {
        using var writer = model.PureComponents.Write<ModelAttrLookAtDataComponent>();
        writer.Value.WeightSpeed = OrIfUnset(speed, LookAtWeightSpeed);
    }

    /// <summary>
    /// Falls back in two steps: with WeightSpeedEnd unset and WeightSpeed at 0.2 it gives 0.2, and
    /// with both unset 0.05.
    /// </summary>
    public static float GetAttrLookAtWeightSpeedEnd(this ZModel model) => OrIfUnset(LookAt(model).WeightSpeedEnd, model.GetAttrLookAtWeightSpeed());

    public static float GetAttrLookAtPosSpeed(this ZModel model) => OrIfUnset(LookAt(model).PosSpeed, LookAtPosSpeed);

    public static void SetAttrLookAtPosSpeed(this ZModel model, float speed)
    {
        using var writer = model.PureComponents.Write<ModelAttrLookAtDataComponent>();
        writer.Value.PosSpeed = OrIfUnset(speed, LookAtPosSpeed);
    }

    public static float GetAttrLookAtPosSpeedEnd(this ZModel model) => OrIfUnset(LookAt(model).PosSpeedEnd, model.GetAttrLookAtPosSpeed());

    public static float GetAttrLookAtEyeMaxYawAngle(this ZModel model) => OrIfUnset(LookAt(model).EyeMaxYawAngle, LookAtEyeAngle);

    public static void SetAttrLookAtEyeMaxYawAngle(this ZModel model, float angle)
    {
        using var writer = model.PureComponents.Write<ModelAttrLookAtDataComponent>();
        writer.Value.EyeMaxYawAngle = OrIfUnset(angle, LookAtEyeAngle);
    }

    public static float GetAttrLookAtEyeMaxPitchAngle(this ZModel model) => OrIfUnset(LookAt(model).EyeMaxPitchAngle, LookAtEyeAngle);

    public static void SetAttrLookAtEyeMaxPitchAngle(this ZModel model, float angle)
    {
        using var writer = model.PureComponents.Write<ModelAttrLookAtDataComponent>();
        writer.Value.EyeMaxPitchAngle = OrIfUnset(angle, LookAtEyeAngle);
    }

    /// <summary>Weights below 0 stay as they are.</summary>
    public static void SetAttrLookAtWeights(this ZModel model, float weight, float bodyWeight, float headWeight, float eyesWeight, float clampWeight)
    {
        if (!model.PureComponents.Has<ModelAttrLookAtDataComponent>())
            return;
        using var writer = model.PureComponents.Write<ModelAttrLookAtDataComponent>();
        ref var data = ref writer.Value;
        // With the arguments 1, -1, 0.5, -1, 0 the body and eyes weights stay, and the clamp
        // weight becomes 0.
        Change(ref data.Weight, weight);
        Change(ref data.BodyWeight, bodyWeight);
        Change(ref data.HeadWeight, headWeight);
        Change(ref data.EyesWeight, eyesWeight);
        Change(ref data.ClampWeight, clampWeight);

        static void Change(ref float held, float value)
        {
            if (value >= 0)
                held = value;
        }
    }

    /// <summary>
    /// Hands out a reference, so reading one field does not copy the whole component.
    /// </summary>
    static ref readonly ModelAttrLookAtDataComponent LookAt(ZModel model) => ref model.PureComponents.Get<ModelAttrLookAtDataComponent>();

    /// <summary>
    /// NaN also fails the comparison and gives the fallback.
    /// </summary>
    static float OrIfUnset(float value, float otherwise) => value > 0 ? value : otherwise;
}
