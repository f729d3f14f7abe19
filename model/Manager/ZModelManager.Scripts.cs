/*
 * Makes models for Lua scripts: a bot with its starting weapon, another player's figure from a
 * social data table, and a clone of a model that exists. The first two look up or work out a model
 * id and pass it to GenerateModelUI on the invisible layer. Settings go on through the callback
 * given to the generator or, for the bot's weapon, on the returned model.
 */
using Halvor;
using Orvex.Utility;
using VeltEngine.Lua;

namespace Orvex.ZGame;

// Models that scripts show in screens.
partial class ZModelManager
{
    /// <summary>
    /// Given to AnimWeaponData twice by Idle, so both the main and the sub animation use it.
    /// </summary>
    const float IdleFade = 0.2f;

    /// <summary>A companion, armed as its profession begins.</summary>
    public ZModel? GenAiModelByLua(int botAiId, bool isUnrealModel, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null,
        Action<Exception>? onException = null, bool isManualUpdate = false)
    {
        // Null comes back both for an unknown bot and for a model that could not be generated.
        if (!BotAITableBase.Rows.TryGetValue(botAiId, out var bot)
            || GenerateModelUI(bot.ModelID, ZLayerUtils.LAYER_INVISIBLE, isUnrealModel, preCreateFunc, onModelLoaded, onException, isManualUpdate) is not { } model)
            return null;
        // The first weapon entry is the key of a profession, which leads to a weapon and then to
        // its skin. If a link is missing, the model is still returned, without these three
        // attributes.
        if (bot.Weapon.Length > 0 && ProfessionTableBase.Rows.TryGetValue(bot.Weapon[0], out var profession)
            && EquipWeaponTableBase.Rows.TryGetValue(profession.InitialWeaponId, out var weapon)
            && WeaponSkinTableBase.Rows.TryGetValue(weapon.WeaponSkinId, out var skin))
        {
            model.SetAttr(EAttrModelType.EModelCMountWeaponR, skin.Model.Length > 0 ? skin.Model[0] : "");
            // The left hand needs both a profession with a secondary and a second model in the
            // skin; otherwise it gets an empty address.
            model.SetAttr(EAttrModelType.EModelCMountWeaponL, profession.HasSecondary && skin.Model.Length > 1 ? skin.Model[1] : "");
            model.SetAttr(EAttrModelType.EModelAnimWeaponState, WeaponIdleOf(profession));
        }
        return model;
    }

    /// <summary>Another player's character, by what scripts know of its looks.</summary>
    public ZModel? GenModelByLuaSocialData(LuaTable socialData, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null, bool isManualUpdate = false)
    {
        // The table is disposed when this method ends, so a caller can't use it afterwards, and
        // the callback below, which reads it, has to run before that.
        using var data = socialData;
        using var basics = data.Get<LuaTable>("basicData");
        // Without basicData both gender and body size count as 0.
        return GenerateModelUI(GetModelIdByGenderAndSize(basics?.Get<int>("gender") ?? 0, basics?.Get<int>("bodySize") ?? 0), ZLayerUtils.LAYER_INVISIBLE, true, model =>
        {
            model.IsUnrealModel = true;
            preCreateFunc?.Invoke(model);
            // Comes after the caller's own callback, so where both write the same attribute the
            // social data wins.
            model.SetAttrByLuaSocialData(data);
        }, onModelLoaded, isManualUpdate: isManualUpdate);
    }

    /// <inheritdoc cref="CloneModel"/>
    public ZModel? CloneModelByLua(ZModel srcModel, Action<ZModel>? preCreateFunc = null, Action<ZModel>? onModelLoaded = null, Action<Exception>? onException = null,
        bool isUnrealModel = false) =>
        cloneModel(srcModel, EModelLod.EUi, false, EModelCreator.Normal, clone =>
        {
            // Both settings come before the caller's callback, which can therefore still change
            // them.
            clone.SetAttrIgnoreAnimTemplate(true);
            clone.IsUnrealModel = isUnrealModel;
            preCreateFunc?.Invoke(clone);
        }, onModelLoaded, onException);

    /// <summary>How the weapons of a profession are held at rest.</summary>
    internal static AnimWeaponData WeaponIdleOf(ProfessionTableBase profession)
    {
        var idle = profession.WeaponIdle;
        // The main name is the first of row 0, and a sub name is read only if there are exactly
        // two rows. [[a],[b]] gives a and b; [[a]] or three rows give a and an empty sub.
        return Idle(idle.Length > 0 && idle[0].Length > 0 ? idle[0][0] : "", idle.Length == 2 && idle[1].Length > 0 ? idle[1][0] : "");
    }

    static AnimWeaponData Idle(string? main, string? sub) => AnimWeaponData.Rent(main ?? "", sub ?? "", IdleFade, -1, false, IdleFade, -1, false);
}
