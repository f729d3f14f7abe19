/*
 * Holds a home's chosen light and materials and brings them to the walls and floors that have
 * registered. InitHomelandDecorationInfo just stores what was chosen, to be shown by
 * AsyncInitMaterials and ChangeEnvTmplet; UpdateHomelandDecorationInfo stores and shows at once.
 * While the home is edited, Update hides walls seen from behind, and OnExitEdit shows them again.
 * Logging out, leaving a scene and UnInit clear it all.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>The light of homes, and the materials of their walls and floors.</summary>
public sealed partial class HouseRenderMgr(IHomeDataService homeDataService) : ZSingleton<HouseRenderMgr>, ILifecycle, ISceneLifecycle, IUpdate, ILoginLogout
{
    /// <summary>
    /// Components add and remove themselves as they are enabled and disabled; a list that has
    /// become empty stays.
    /// </summary>
    readonly Dictionary<HouseRendererType, List<HouseRenderComponent>> renderComponentDict_ = [];
    /// <summary>
    /// The housing item chosen for each type, by which a running switch also sees that it is out of
    /// date.
    /// </summary>
    readonly Dictionary<HouseRendererType, int> matIdDict_ = [];

    static EStageType Stage => StageMgr.Instance.CurrentStage?.Stage ?? EStageType.Null;

    public void Init() { }

    public void UnInit() => clear();

    public void OnLogin() { }

    public void OnLogout() => clear();

    public void OnLeaveScene() => clear();

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    public void Update(float deltaTime)
    {
        // Outside of editing nothing is hidden, so walls keep the state they had last.
        if (!isHomeStage() || !homeDataService.CheckIsEditing(false) || CameraManager.Instance.MainCamTrans is not { } camera)
            return;
        var position = camera.Position;
        foreach (var components in renderComponentDict_.Values)
            foreach (var component in components)
                component.UpdateVisible(position);
    }

    /// <summary>
    /// Update no longer runs its check after editing, so walls hidden at that moment would stay
    /// hidden without this.
    /// </summary>
    public void OnExitEdit()
    {
        foreach (var components in renderComponentDict_.Values)
            foreach (var component in components)
                component.SetVisible(true);
    }

    /// <summary>Takes the settings; they show once the home is there.</summary>
    public void InitHomelandDecorationInfo(HomelandDecorationInfo? info)
    {
        if (info == null)
            return;
        // Missing parts of the info leave the earlier settings as they are.
        if (info.LamplightInfo is { } light)
            (envMode_, lampLevel_, lightColor_, dayNightEnvId_) = ((HouseEnvMode)light.Mode, light.LamplightLevel, ColorOf(light), light.DayNightId);
        if (info.MaterialInfos != null)
            foreach (var (structure, material) in info.MaterialInfos)
                SetMatId(getRenderTypeByStructureType(structure), material.MaterialId);
    }

    public void UpdateHomelandDecorationInfo(HomelandDecorationInfo? info)
    {
        if (info == null || !isHomeStage())
            return;
        if (info.LamplightInfo is { } light)
        {
            // Compared before the fields are overwritten. Going from 3 to 5 in a garden loads
            // another environment; in rooms the same change only sets the light anew.
            var isNew = light.DayNightId != dayNightEnvId_ && !isHomeInnerStage();
            (envMode_, lampLevel_, lightColor_, dayNightEnvId_) = ((HouseEnvMode)light.Mode, light.LamplightLevel, ColorOf(light), light.DayNightId);
            if (isNew)
                ChangeEnvTmplet();
            else
                UpdateEnvParam();
        }
        if (info.MaterialInfos == null)
            return;
        foreach (var (structure, material) in info.MaterialInfos)
        {
            var type = getRenderTypeByStructureType(structure);
            // Must precede the switch, which gives up as soon as the stored id differs from its
            // own.
            SetMatId(type, material.MaterialId);
            AsyncSwitchMat(type, material.MaterialId).Forget();
        }
    }

    public void RegisterRenderComponent(HouseRenderComponent component, HouseRendererType type)
    {
        if (!renderComponentDict_.TryGetValue(type, out var components))
            renderComponentDict_.Add(type, components = []);
        components.Add(component);
    }

    public void UnregisterRenderComponent(HouseRenderComponent component, HouseRendererType type)
    {
        // After clear() there is no list left, and a component that goes later has nothing to
        // remove.
        if (renderComponentDict_.TryGetValue(type, out var components))
            components.Remove(component);
    }

    public void SetMatId(HouseRendererType type, int matId) => matIdDict_[type] = matId;

    /// <summary>One after the other.</summary>
    public async VeltTask AsyncInitMaterials()
    {
        // Walks a copy, since SetMatId may change the dictionary while a material loads.
        foreach (var (type, item) in matIdDict_.ToArray())
            await AsyncSwitchMat(type, item);
    }

    /// <param name="itemId">the housing item that the material comes with</param>
    public async VeltTask AsyncSwitchMat(HouseRendererType type, int itemId)
    {
        // Leads from the item to its texture row and on to the path; if a step fails, the walls
        // keep what they wear.
        if (!HousingItemsBase.Rows.TryGetValue(itemId, out var item, true) || !HomeTextureTableBase.Rows.TryGetValue(item.TextureId, out var texture, true)
            || texture.Texture is not { Length: > 0 } path || Components(type) is not { } components)
            return;
        // Walls may come and go meanwhile.
        foreach (var component in components.ToArray())
        {
            // The player has chosen another one.
            if (matIdDict_.GetValueOrDefault(type) != itemId)
                return;
            // Waited for one by one, so a newer choice stops the rest before they load the old
            // material.
            await component.AsyncSwitchMat(type, path);
        }
    }

    /// <summary>
    /// Puts the original materials back; the id in matIdDict_ stays.
    /// </summary>
    public void ResetMat(HouseRendererType type)
    {
        if (Components(type) is { } components)
            foreach (var component in components)
                component.ResetMat();
    }

    static bool isHomeStage() => Stage is EStageType.CommunityDungeon or EStageType.HomelandDungeon;

    static bool isHomeInnerStage() => Stage == EStageType.HomelandDungeon;

    static HouseRendererType getRenderTypeByStructureType(int structure)
    {
        switch ((EEnumStructureSubType)structure)
        {
            case EEnumStructureSubType.EnumStructureSubTypeFloorMat:
                return HouseRendererType.Floor;
            case EEnumStructureSubType.EnumStructureSubTypeWallMat:
                return HouseRendererType.Wall;
            default:
                // An unknown structure is logged and filed under None, and the rest of the info is
                // still used.
                ZDebug.LogError("Invalid structureType, type={0}", structure);
                return HouseRendererType.None;
        }
    }

    List<HouseRenderComponent>? Components(HouseRendererType type)
    {
        if (renderComponentDict_.TryGetValue(type, out var components))
            return components;
        // Logged if no component of the type has registered since the last clear; an empty list
        // passes without a word.
        ZDebug.LogError("HouseRenderComponent not found, type={0}", type);
        return null;
    }

    void clear()
    {
        // Must come before the dictionaries are emptied, because it judges by their counts whether
        // there was a home to clean up after.
        ForgetEnvironment();
        matIdDict_.Clear();
        renderComponentDict_.Clear();
    }
}
