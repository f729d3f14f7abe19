/*
 * Gives scripts plain instance methods for a model's attributes, with a concrete type in each
 * signature. The SetLuaAttr overloads pass a value on to SetAttr or SetOwn, and the type of the
 * argument settles the type of the value. Other methods wrap extension methods, so that scripts
 * can reach them by name. Nothing is kept here: each call goes straight through to the attributes,
 * and what follows from a change is left to the code that watches them.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

// For scripts, which have neither type parameters nor extension methods. They read and write the model's own attributes, whoever its host is.
partial class ZModel
{
    /// <summary>
    /// The number is cast and used as the index itself, while the enum overloads go through
    /// ZAttrCreator.ToIndex. A caller with an enum value should take those.
    /// </summary>
    public IAttr? GetLuaAttr(int attrType) => Attrs.GetIAttr((uint)attrType);
    public IAttr? GetLuaAttr(EAttrLocalType attrType) => Attrs.GetIAttr(ZAttrCreator.ToIndex(attrType));
    public IAttr? GetLuaAttr(EAttrModelType attrType) => Attrs.GetIAttr(ZAttrCreator.ToIndex(attrType));

    /// <summary>
    /// Hands over an attribute object, where the overloads below hand over a bare value.
    /// </summary>
    public void SetLuaAttr(EAttrLocalType attrType, IAttr value) => Attrs.SetIAttr(ZAttrCreator.ToIndex(attrType), value);
    public void SetLuaAttr(EAttrLocalType attrType, ZList<SingleWearData> value) => SetOwn(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, string value) => SetOwn(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, bool value) => SetOwn(attrType, value);

    public void SetLuaAttr(EAttrModelType attrType, string value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, float value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, bool value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, long value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, uint value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, Vector2 value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, Vector3 value) => SetAttr(attrType, value);
    /// <summary>
    /// Alone among these overloads it passes ignoreCompare, asking SetAttr to write without first
    /// comparing the value with the old one.
    /// </summary>
    public void SetLuaAttr(EAttrModelType attrType, Vector4 value) => SetAttr(attrType, value, ignoreCompare: true);
    public void SetLuaAttr(EAttrModelType attrType, Quaternion value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, AnimAdditiveData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, AnimUpperData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, AnimBaseData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, AnimObjData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, AnimHeadData value) => SetAttr(attrType, value);
    /// <summary>
    /// Packs three numbers into one value, so the attribute changes once and not in three steps.
    /// Arguments 0, 1 and 2 mean from 0 to 1 with a duration of 2.
    /// </summary>
    public void SetLuaAttr(EAttrModelType attrType, float startValue, float endValue, float durationTime) => SetAttr(attrType, new ModelDisappearData(startValue, endValue, durationTime));
    /// <summary>
    /// The name and its weight travel together as one PinchHeadData, so a watcher cannot see one
    /// without the other.
    /// </summary>
    public void SetLuaAttr(EAttrModelType attrType, string adjName, Vector2 weight) => SetAttr(attrType, new PinchHeadData(adjName, weight));
    public void SetLuaAttr(EAttrModelType attrType, ModelFaceHandleData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, SingleWearData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, ZList<Vector3> value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, ZList<ModelClipData> value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, ModelDarkShadowData value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrModelType attrType, ModelArmbandEffectData value) => SetAttr(attrType, value);
    /// <summary>
    /// Has a name of its own because an int variable given to SetLuaAttr would bind to the long
    /// overload, which C# prefers to float, and the value would be written as a long.
    /// </summary>
    public void SetLuaIntAttr(EAttrModelType attrType, int value) => SetAttr(attrType, value);
    /// <summary>
    /// Does the same as the uint overload of SetLuaAttr, but a script can pick it by name and need
    /// not rely on how its number is matched to an overload.
    /// </summary>
    public void SetLuaUIntAttr(EAttrModelType attrType, uint value) => SetAttr(attrType, value);

    /// <summary>Scripts cannot say which kind of attribute a switch is meant for.</summary>
    public void SetLuaTakeWeapon(bool isInHand) => SetAttr(EAttrModelType.EModelAnimTakeWeapon, isInHand);

    /// <summary>
    /// The mask is fixed to Hair, so callers choose only colour, range and the open value, which is
    /// passed on as an int.
    /// </summary>
    public void SetLuaHairGradientAttr(Vector3 color, float range, int open) =>
        SetAttr(EAttrModelType.EModelCHairGradient, new ModelHairMatData((uint)EModelRenderMask.Hair, color, range, open));

    /// <summary>
    /// Calls the extension class by name on purpose. An instance method wins over an extension of
    /// the same name, so this.GetAttrGoPosition() would call itself without end. The same holds for
    /// the methods below up to SetAttrGoLayer.
    /// </summary>
    public Vector3 GetAttrGoPosition() => EntityAttrExtensions.GetAttrGoPosition(this);
    public void SetAttrGoPosition(Vector3 position) => EntityAttrExtensions.SetAttrGoPosition(this, position);
    public Quaternion GetAttrGoRotation() => EntityAttrExtensions.GetAttrGoRotation(this);
    public void SetAttrGoRotation(Quaternion rotation) => EntityAttrExtensions.SetAttrGoRotation(this, rotation);
    public float GetAttrGoHeight() => EntityAttrExtensions.GetAttrGoHeight(this);
    public float GetAttrGoNormalHeight() => EntityAttrExtensions.GetAttrGoNormalHeight(this);
    public void SetAttrGoLayer(int layer) => EntityAttrExtensions.SetAttrGoLayer(this, layer);
    /// <summary>
    /// With Lua in the name there is no clash, so the extension can be called on this.
    /// </summary>
    public void SetLuaAttrGoScale(float scale) => this.SetAttrGoScale(scale);
    public float GetLuaAttrGoScale() => this.GetAttrGoScale();
    public float GetLuaAttrGoScaleFinal() => this.GetAttrGoScaleFinal();
    public void SetLuaIsMainWeapon(bool isMain) => this.SetIsMainWeapon(isMain);

    /// <summary>
    /// The extension chooses the attribute here, while SetLuaAttr with the same AnimBaseData writes
    /// to whichever attribute the caller names.
    /// </summary>
    public void SetLuaAnimBase(AnimBaseData value) => this.SetAttrAnimBase(value);
    public void SetLuaAnimAdditive(AnimAdditiveData value) => this.SetAttrAnimAdditive(value);
    public void SetLuaAnimUpper(AnimUpperData value) => this.SetAttrAnimUpper(value);
    public void SetLuaAttrModelPreloadClip(string clip) => this.SetAttrModelPreloadClip(clip);
    public void SetLuaAttrModelPreloadClips(ZList<string> clips) => this.SetAttrModelPreloadClips(clips);
    public int GetLuaAttrActionInfoActionId() => this.GetAttrActionInfoActionId();
    public float GetLuaAttrActionInfoTotalTime() => this.GetAttrActionInfoTotalTime();
    public float GetLuaAttrActionInfoPassedTime() => this.GetAttrActionInfoPassedTime();

    /// <summary>
    /// Arguments are passed on by position, and two pairs of bools stand side by side. Swapping a
    /// pair would still compile, so keep the order equal to that of SetAttrEmoteInfo.
    /// </summary>
    public void SetLuaAttrEmoteInfo(int emoteId, float lastInterval, bool isBlinkEyeTimeOffset, bool fromShowInfo, double startTime, bool notifyNow, bool dialogMode) =>
        this.SetAttrEmoteInfo(emoteId, lastInterval, isBlinkEyeTimeOffset, fromShowInfo, startTime, notifyNow, dialogMode);

    public void SetLuaAttrLipData(float fakeDuration, string bakeDataAddr, bool notifyNow) => this.SetAttrLipData(fakeDuration, bakeDataAddr, notifyNow);

    /// <summary>
    /// Each look-at setting is forwarded separately, so a script can change one and leave the
    /// others. A new extension of this sort stays out of reach for scripts until it gets an
    /// instance method like these.
    /// </summary>
    public void SetLuaAttrLookAtEyeOpen(bool value) => this.SetAttrLookAtEyeOpen(value);
    public void SetLuaAttrLookAtHeadClose(bool value) => this.SetAttrLookAtHeadClose(value);
    public void SetLuaAttrLookAtWeightSpeed(float value) => this.SetAttrLookAtWeightSpeed(value);
    public void SetLuaAttrLookAtWeightSpeedEnd(float value) => this.SetAttrLookAtWeightSpeedEnd(value);
    public void SetLuaAttrLookAtPosSpeed(float value) => this.SetAttrLookAtPosSpeed(value);
    public void SetLuaAttrLookAtPosSpeedEnd(float value) => this.SetAttrLookAtPosSpeedEnd(value);
    public void SetLuaAttrLookAtEyeMaxYawAngle(float value) => this.SetAttrLookAtEyeMaxYawAngle(value);
    public void SetLuaAttrLookAtEyeMaxPitchAngle(float value) => this.SetAttrLookAtEyeMaxPitchAngle(value);
    public void SetLuaAttrLookAtIgnoreOverLimitPoint(bool value) => this.SetAttrLookAtIgnoreOverLimitPoint(value);
    public void SetLuaAttrLookAtEnable(bool value) => this.SetAttrLookAtEnable(value);
    public void SetLuaAttrLookAtGlobalMode(bool value) => this.SetAttrLookAtGlobalMode(value);
    public void SetLuaAttrLookAtGlobalModeHeadRate(float value) => this.SetAttrLookAtGlobalModeHeadRate(value);

    /// <summary>
    /// Writes to Attrs directly by index, which keeps local attributes on the model itself even
    /// when it has a host.
    /// </summary>
    void SetOwn<T>(EAttrLocalType attrType, T value) => Attrs.SetAttr(ZAttrCreator.ToIndex(attrType), value);
}
