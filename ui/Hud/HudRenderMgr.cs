/*
 * Steps the renderers of the various HUD kinds and gathers their elements into one picture, which
 * is then drawn. Init makes a mesh for each class, and the renderers fetch theirs through GetMesh
 * when they add an element, so Init has to come before the first element. In a frame HudMgr calls
 * LateUpdate, then OnAllFontChanged if letters have moved, then Draw. UnInit empties the renderers
 * before it lets go of the meshes.
 */
using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Takes all that floats over heads through every frame, and has it drawn.</summary>
public sealed class HudRenderMgr : ZSingleton<HudRenderMgr>, ILifecycle, ILateUpdate
{
    /// <summary>
    /// Shared by the meshes and the picture, so a place belongs to one element, whatever its class.
    /// </summary>
    HudSlots slots = new();
    /// <summary>
    /// Indexed by the value of EHudClass. It is empty before Init and after UnInit, and GetMesh
    /// throws then.
    /// </summary>
    HudMesh[] hudMeshList_ = [];
    HudPicture? picture;
    HudDrawing? drawing;

    /// <summary>Distances are measured from where the camera looks, not from the player.</summary>
    public bool UseCameraForCenter { get; set; }

    public bool IsRunning => picture != null;

    /// <summary>Elements that have a place in the picture.</summary>
    internal int ElementCount => slots.Used;
    internal HudPicture? Picture => picture;

    public void Init()
    {
        // Meshes and picture keep the instance they are given, so new slots need new meshes and a
        // new picture with them.
        slots = new();
        hudMeshList_ = [.. Enumerable.Range(0, (int)EHudClass.Count).Select(i => new HudMesh((EHudClass)i, slots))];
        (picture, drawing) = (new HudPicture(slots), new HudDrawing());
        HudNumberRender.Instance.Init();
    }

    public void UnInit()
    {
        // The renderers come first, so that elements are recycled while their meshes and the
        // drawing still exist.
        HudNumberRender.Instance.UnInit();
        HudTitleRender.Instance.UnInit();
        HudBubbleRender.Instance.UnInit();
        HudPartBloodRender.Instance.UnInit();
        HudCombatTagRender.Instance.UnInit();
        HudReviveRender.Instance.UnInit();
        HudBuffTipsRender.Instance.UnInit();
        HudHouseItemRender.Instance.UnInit();
        HudGmRender.Instance.UnInit();
        drawing?.Dispose();
        (picture, drawing, hudMeshList_) = (null, null, []);
    }

    public void LateUpdate(float deltaTime)
    {
        HudNumberRender.Instance.LateUpdate(deltaTime);
        HudTitleRender.Instance.LateUpdate(deltaTime);
        HudBubbleRender.Instance.LateUpdate(deltaTime);
        HudPartBloodRender.Instance.LateUpdate(deltaTime);
        HudCombatTagRender.Instance.LateUpdate(deltaTime);
        HudReviveRender.Instance.LateUpdate(deltaTime);
        HudBuffTipsRender.Instance.LateUpdate(deltaTime);
        HudHouseItemRender.Instance.LateUpdate(deltaTime);
        if (HudMgr.Instance.IsGmRenderEnabled)
            HudGmRender.Instance.LateUpdate(deltaTime);
    }

    internal void Draw(in HudView view, Material? material, float deltaTime)
    {
        // Filled even while the material is still missing; only the drawing waits for it. The
        // picture is null outside Init and UnInit, so this may only be called between them.
        picture!.Fill(hudMeshList_, view, deltaTime);
        if (material is not null)
            drawing!.Draw(picture, view, material);
    }

    /// <summary>What was hit or gained before doesn't appear once all shows again.</summary>
    public void OnHudDisabled()
    {
        // Only numbers and buff tips lose their elements. Titles, bubbles and the rest keep theirs
        // and can be drawn again by the next Draw.
        Clear();
        // Both may be null, as a switch can be thrown before Init or after UnInit.
        picture?.Clear();
        drawing?.Clear();
    }

    public void Clear()
    {
        HudNumberRender.Instance.Clear();
        HudBuffTipsRender.Instance.Clear();
    }

    internal void OnAllFontChanged()
    {
        // A renderer whose elements use the font has to be in this list, or its texture
        // coordinates go on pointing to where the letters were before the rebuild.
        HudTitleRender.Instance.OnAllFontChanged();
        HudBubbleRender.Instance.OnAllFontChanged();
        HudReviveRender.Instance.OnAllFontChanged();
        HudBuffTipsRender.Instance.OnAllFontChanged();
        HudGmRender.Instance.OnAllFontChanged();
    }

    internal HudMesh GetMesh(EHudClass hudClass) => hudMeshList_[(int)hudClass];
}
