/*
 * Looks up the project's layer numbers once, on first use of the class, and derives the masks from
 * them. The static constructor then hands SetLayerRecursive to ZExtensions and GlobalParameters,
 * so a layer change can start there without naming this class; the binding happens only once
 * something here has been used. SetLayerRecursive walks a hierarchy from the top down and, when
 * asked, reports the objects it changed to physics through ColliderLink.
 */
using DAraz;
using Orvex.Core;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>The project's layers by name, -1 for those it does not have, and masks of one layer each.</summary>
public static class ZLayerUtils
{
    /// <summary>
    /// The string must match the project's layer name exactly; renaming a layer there without
    /// changing it here turns the number into -1.
    /// </summary>
    public static readonly int LAYER_DEFAULT = LayerMask.NameToLayer("Default");
    public static readonly int LAYER_BLOCK = LayerMask.NameToLayer("Block");
    public static readonly int LAYER_AIRWALL = LayerMask.NameToLayer("AirWall");
    public static readonly int LAYER_WATER = LayerMask.NameToLayer("Water");
    public static readonly int LAYER_SMALL_OBJECT = LayerMask.NameToLayer("SmallObject");
    public static readonly int LAYER_SCENE_OBJECT = LayerMask.NameToLayer("SceneObject");
    public static readonly int LAYER_CAMERACOLLIDER = LayerMask.NameToLayer("CameraCollider");
    public static readonly int LAYER_CONTROLLER = LayerMask.NameToLayer("Controller");
    public static readonly int LAYER_PLAYER = LayerMask.NameToLayer("Player");
    public static readonly int LAYER_CHARACTER = LayerMask.NameToLayer("Character");
    public static readonly int LAYER_BOSS = LayerMask.NameToLayer("Boss");
    public static readonly int LAYER_MONSTER = LayerMask.NameToLayer("Monster");
    public static readonly int LAYER_NPC = LayerMask.NameToLayer("Npc");
    public static readonly int LAYER_BULLET = LayerMask.NameToLayer("Bullet");
    public static readonly int LAYER_FIELD = LayerMask.NameToLayer("Field");
    public static readonly int LAYER_LOGICTRIGGER = LayerMask.NameToLayer("LogicTrigger");
    public static readonly int LAYER_HOME_ADSORB = LayerMask.NameToLayer("HomeAdsorb");
    /// <summary>
    /// The field's name is shorter than the layer's, so search the project for TransparentFX.
    /// </summary>
    public static readonly int LAYER_FX = LayerMask.NameToLayer("TransparentFX");
    public static readonly int LAYER_INVISIBLE = LayerMask.NameToLayer("Invisible");
    public static readonly int LAYER_CULL = LayerMask.NameToLayer("Cull");
    public static readonly int LAYER_FARVIEW = LayerMask.NameToLayer("FarView");
    public static readonly int LAYER_IGNORE_RAY_CAST = LayerMask.NameToLayer("Ignore Raycast");
    public static readonly int LAYER_UI = LayerMask.NameToLayer("UI");
    public static readonly int LAYER_CUTSCENE = LayerMask.NameToLayer("Cutscene");
    /// <summary>
    /// Here, too, field and layer are named differently: the project calls it VirtualScene.
    /// </summary>
    public static readonly int LAYER_UNREALSCENE = LayerMask.NameToLayer("VirtualScene");
    public static readonly int LAYER_ULTCAMERA = LayerMask.NameToLayer("UltCamera");
    public static readonly int LAYER_FOOTING = LayerMask.NameToLayer("Footing");

    /// <summary>
    /// Static fields are initialized in written order, so the masks must stay below the numbers;
    /// above them they would shift by 0 and all be 1. Layer 5 gives 1 &lt;&lt; 5 = 32. C# takes the
    /// shift count modulo 32, so -1 gives bit 31, not an empty mask.
    /// </summary>
    public static readonly int LAYER_MASK_DEFAULT = 1 << LAYER_DEFAULT;
    public static readonly int LAYER_MASK_FX = 1 << LAYER_FX;
    public static readonly int LAYER_MASK_BLOCK = 1 << LAYER_BLOCK;
    public static readonly int LAYER_MASK_WATER = 1 << LAYER_WATER;
    public static readonly int LAYER_MASK_UI = 1 << LAYER_UI;
    public static readonly int LAYER_MASK_IGNORE_RAY_CAST = 1 << LAYER_IGNORE_RAY_CAST;
    public static readonly int LAYER_MASK_SMALL_OBJECT = 1 << LAYER_SMALL_OBJECT;
    public static readonly int LAYER_MASK_CUTSCENE = 1 << LAYER_CUTSCENE;
    public static readonly int LAYER_MASK_PLAYER = 1 << LAYER_PLAYER;
    public static readonly int LAYER_MASK_CHARACTER = 1 << LAYER_CHARACTER;
    public static readonly int LAYER_MASK_BOSS = 1 << LAYER_BOSS;
    public static readonly int LAYER_MASK_MONSTER = 1 << LAYER_MONSTER;
    public static readonly int LAYER_MASK_NPC = 1 << LAYER_NPC;
    public static readonly int LAYER_MASK_SCENE_OBJECT = 1 << LAYER_SCENE_OBJECT;
    public static readonly int LAYER_MASK_BULLET = 1 << LAYER_BULLET;
    public static readonly int LAYER_MASK_CONTROLLER = 1 << LAYER_CONTROLLER;
    public static readonly int LAYER_MASK_INVISIBLE = 1 << LAYER_INVISIBLE;
    public static readonly int LAYER_MASK_FARVIEW = 1 << LAYER_FARVIEW;
    public static readonly int LAYER_MASK_AIRWALL = 1 << LAYER_AIRWALL;
    public static readonly int LAYER_MASK_LOGICTRIGGER = 1 << LAYER_LOGICTRIGGER;
    public static readonly int LAYER_MASK_FIELD = 1 << LAYER_FIELD;
    public static readonly int LAYER_MASK_UNREALSCENE = 1 << LAYER_UNREALSCENE;
    public static readonly int LAYER_MASK_ULTCAMERA = 1 << LAYER_ULTCAMERA;
    public static readonly int LAYER_MASK_HOME_ADSORB = 1 << LAYER_HOME_ADSORB;
    /// <summary>
    /// Made from the CameraCollider layer, despite the shorter name.
    /// </summary>
    public static readonly int LAYER_MASK_CAMERA = 1 << LAYER_CAMERACOLLIDER;
    public static readonly int LAYER_MASK_FOOTING = 1 << LAYER_FOOTING;

    /// <summary>
    /// Runs after all the field initializers, just before the first use of a member. Being written
    /// out, it also keeps the runtime from initializing the fields at some earlier moment.
    /// </summary>
    static ZLayerUtils()
    {
        ZExtensions.BindLayerFunc(SetLayerRecursive);
        GlobalParameters.SetLayerHandle = SetLayerRecursive;
    }

    /// <summary>Moves an object and all below it to a layer, their colliders too when asked to.</summary>
    public static void SetLayerRecursive(Transform? trans, int layer, bool withPhysics)
    {
        if (!trans)
            return;
        // An object already on the layer is skipped, but its children are still visited, since
        // they may be on another one.
        if (trans!.Scenode.Layer != layer)
        {
            trans.Scenode.Layer = layer;
            // LayerChanged covers one object's colliders, so it is called per changed object,
            // after the new layer is set; without physics it is null and nothing happens.
            if (withPhysics)
                ColliderLink.LayerChanged?.Invoke(trans, layer);
        }
        // Each child starts the same walk, so the calls nest as deep as the hierarchy; an object
        // without children ends it.
        for (var i = 0; i < trans.ChildCount; i++)
            SetLayerRecursive(trans.GetChild(i), layer, withPhysics);
    }
}
