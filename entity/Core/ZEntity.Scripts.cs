/*
 * Lets scripts read and write an entity's attributes and play an effect where it stands, with
 * plain numbers in place of enums, which are cast on the way in or out. Local attributes go to
 * Attrs or through SetAttr, those of the body to the model, and single named values to the getters
 * and setters that the rest of the code uses. Access by EAttrModelType asks HasModel first, so
 * without a body it logs an error, reads null and writes nothing. Nothing is stored here.
 */
using DAraz.Pool.Collections;
using Orvex.ZEffect;
using Zproto;

namespace Orvex.ZGame;

// What scripts ask of an entity. They know numbers where the system has types of its own.
partial class ZEntity
{
    /// <summary>
    /// The number is the index itself and skips ZAttrCreator.ToIndex, unlike the overloads that
    /// take a local or model type.
    /// </summary>
    public IAttr? GetLuaAttr(int attrType) => Attrs.GetIAttr((uint)attrType);
    /// <summary>
    /// The cast picks the EAttrLocalType overload; without it the call would go to the int one and
    /// use the number as a raw index.
    /// </summary>
    public IAttr? GetLuaLocalAttr(int attrType) => GetLuaAttr((EAttrLocalType)attrType);
    public IAttr? GetLuaAttr(EAttrLocalType attrType) => Attrs.GetIAttr(ZAttrCreator.ToIndex(attrType));
    public IAttr? GetLuaAttr(EAttrModelType attrType) => HasModel() ? modelAttrs_!.GetIAttr(ZAttrCreator.ToIndex(attrType)) : null;

    /// <summary>
    /// Hands over a whole attribute object by index, where the overloads below pass a bare value
    /// through SetAttr.
    /// </summary>
    public void SetLuaAttr(EAttrLocalType attrType, IAttr value) => Attrs.SetIAttr(ZAttrCreator.ToIndex(attrType), value);
    public void SetLuaAttr(EAttrLocalType attrType, int value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, float value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, bool value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, string value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, ZList<int> value) => SetAttr(attrType, value);
    public void SetLuaAttr(EAttrLocalType attrType, ZList<long> value) => SetAttr(attrType, value);
    public void SetLuaIntAttr(EAttrLocalType attrType, int value) => SetAttr(attrType, value);
    /// <summary>
    /// SetLuaAttr has no long overload, and C# would turn a long into a float there: 16777217 would
    /// arrive as 16777216.
    /// </summary>
    public void SetLuaLongAttr(EAttrLocalType attrType, long value) => SetAttr(attrType, value);

    /// <summary>
    /// Writes to the entity's own body only; a mount or a summoned model does not take the value.
    /// </summary>
    public void SetLuaIntAttr(EAttrModelType attrModelType, int value)
    {
        if (HasModel())
            Model!.SetAttr(attrModelType, value);
    }

    public Vector3 GetLuaAttrPos() => this.GetAttrPos();
    /// <summary>
    /// Named through the class because this method has the extension's name:
    /// this.GetLocalAttrVirtualPos() would find the instance method first and call itself without
    /// end. The same holds for the others below that spell out EntityAttrExtensions.
    /// </summary>
    public Vector3 GetLocalAttrVirtualPos() => EntityAttrExtensions.GetLocalAttrVirtualPos(this);
    public void SetLocalAttrVirtualPos(Vector3 pos) => EntityAttrExtensions.SetLocalAttrVirtualPos(this, pos);
    public Quaternion GetLocalAttrVirtualRot() => EntityAttrExtensions.GetLocalAttrVirtualRot(this);
    public void SetLocalAttrVirtualRot(Quaternion rot) => EntityAttrExtensions.SetLocalAttrVirtualRot(this, rot);
    public int GetLuaAttrVirtualMoveType() => (int)this.GetLocalAttrVirtualMoveType();
    /// <summary>
    /// The cast does not check that the number names a member of EMoveType, so the caller must pass
    /// a defined one.
    /// </summary>
    public void SetLuaAttrVirtualMoveType(int value) => this.SetLocalAttrVirtualMoveType((EMoveType)value);
    public float GetLocalAttrGlideVelocityH() => EntityAttrExtensions.GetLocalAttrGlideVelocityH(this);
    public float GetLocalAttrGlideVelocityV() => EntityAttrExtensions.GetLocalAttrGlideVelocityV(this);
    public float GetLocalAttrGlideRotAngle() => EntityAttrExtensions.GetLocalAttrGlideRotAngle(this);
    public int GetLuaLocalAttrGlideCtrlMode() => (int)this.GetLocalAttrGlideCtrlMode();
    public void SetLuaLocalAttrGlideCtrlMode(int value) => this.SetLocalAttrGlideCtrlMode((EGlideCtrlMode)value);
    public int GetLuaLocalAttrGlideDiveMode() => (int)this.GetLocalAttrGlideDiveMode();
    public void SetLuaLocalAttrGlideDiveMode(int value) => this.SetLocalAttrGlideDiveMode((EGlideDiveMode)value);
    public float GetLocalAttrTunnelFlySpeed() => EntityAttrExtensions.GetLocalAttrTunnelFlySpeed(this);

    /// <summary>
    /// Gives 0 for an entity without a TempAttrComp, which a caller cannot tell from a real value
    /// of 0.
    /// </summary>
    public float GetTempAttrByType(int effectType, int logicType, int param) =>
        TempAttrComp?.GetTempAttrByType((ETempAttrEffectType)effectType, (ETempAttrType)logicType, param) ?? 0;

    public int GetAttrObjStateValue() => this.GetAttrObjState();
    public int GetLuaAttrState() => this.GetAttrState();
    public int GetLuaLocalAttrState() => (int)this.GetLocalAttrState();
    public bool GetLuaIsInCombat() => this.GetIsInCombat();
    public void SetLuaLocalAttrInBattleShow(bool value) => this.SetLocalAttrInBattleShow(value);
    public bool GetLuaLocalAttrInBattleShow() => this.GetLocalAttrInBattleShow();
    public void SetLuaLocalAttrHoldWeapon(bool value) => this.SetHoldWeaponShow(value);
    public bool LuaGetIsInShapeShift() => this.GetIsInShapeShift();

    /// <summary>True for all but characters.</summary>
    public bool GetLuaAttrIsCantRide() => EntType != EEntityType.EntChar || this.GetAttrIsCantRide();

    public int GetLuaRidingId() => this.GetRideId();
    public int GetLuaRideStage() => (int)this.GetRideStage();
    public float GetLuaOriginEnergy() => this.GetLocalAttrOriginEnergy();
    public float GetLuaMaxOriEnergy() => this.GetLocalAttrMaxOriginEnergy();

    /// <summary>Where the entity stands now; the effect stays there. Without a body nothing plays.</summary>
    public void PlayWorldEffectBySelf(string? effectPath, float effectTime)
    {
        if (string.IsNullOrEmpty(effectPath) || Model is not { } model)
            return;
        // Filled in completely before AddEffect hands it to the manager. The scale is the same on
        // all axes: a final model scale of 1.5 gives (1.5, 1.5, 1.5).
        var effect = EffectContext.Rent(effectPath, EEffectType.Normal, EShowInfoType.EAttack);
        (effect.Position, effect.Rotation, effect.Scale) = (model.GetAttrGoPosition(), model.GetAttrGoRotation(), Vector3.One * model.GetAttrGoScaleFinal());
        effect.DestroyTime = effectTime;
        ZEffectManager.Instance.AddEffect(model, effect);
    }
}
