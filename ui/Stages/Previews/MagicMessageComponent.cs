using Halvor;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Camrig;
using Volume = VeltEngine.Volume;

namespace Magic;

/// <summary>Hears what clips want to change that is not theirs, and shows it on the actors of a preview. In the game, which has none, that is the pace of time.</summary>
public sealed partial class MagicMessageComponent
{
    static MagicMessageComponent? instance_;

    Animator? animator_;
    Camera? camera_;
    CamrigCameraOffset? shakeCamera_;
    CamrigFreeLook? freeLookCamera_;
    AnimationClip? hairIdleClip_;
    Volume? volume_;

    public static MagicMessageComponent Instance => instance_ ??= new();

    public List<Scenode> Defenders { get; } = [];
    public Scenode? Attacker { get; private set; }
    public Scenode? Weapon { get; private set; }
    public Scenode? SecondWeapon { get; private set; }
    public Scenode? HairGo { get; private set; }
    public Scenode? OtherModel { get; private set; }
    public Scenode? VehicleModel { get; private set; }
    public Animator? HeadAnimator { get; private set; }
    public string? AttackerName { get; private set; }

    /// <summary>What the attacker wore when it was found.</summary>
    public Material?[] OriMaterial { get; private set; } = new Material?[2];
    public Texture2D? OriTexture { get; private set; }
    public float OriFov { get; private set; }
    public float ModelScale { get; private set; } = 1;
    public MagicActionSampleData? ActionSampleData { get; private set; }
    public MagicBulletRunInfo? BulletRunInfo { get; private set; } = new(null, null);
    public MagicBulletShapeInfo? BulletShapeInfo { get; private set; } = new(null);

    public void Init(string attackerName, Animator? head, Scenode? hair)
    {
        (AttackerName, HeadAnimator, HairGo) = (attackerName, head, hair);
        RefreshChildren();
    }

    /// <summary>Finds the actors of the scene by their names, and what belongs to its camera.</summary>
    public void RefreshChildren()
    {
        Defenders.Clear();
        if (Find(TimeLineMagicManager.DefenderName) is { } defenders)
            foreach (var defender in defenders)
                Defenders.Add(defender.Scenode);
        if (Find(TimeLineMagicManager.AttackerName) is { } attacker)
            RefreshAttacker(attacker.Scenode);
        camera_ = Camera.Main;
        if (camera_ is not { } camera)
            return;
        (OriFov, volume_) = (camera.FieldOfView, camera.GetComponent<Volume>());
        if (camera.GetComponent<CamrigBrain>() is { } brain)
            brain.Enabled = true;
        if (camera.Transform.Parent is not { } rig)
            return;
        if (rig.Find("CM/CM FreeLook") is { } look)
        {
            (freeLookCamera_, shakeCamera_) = (look.GetComponent<CamrigFreeLook>(), look.GetComponent<CamrigCameraOffset>());
            if (freeLookCamera_ is { } free && IsThere(Attacker))
                free.Follow = free.LookAt = Attacker.Transform;
        }
        if (volume_?.Profile is not { } profile)
            return;
        volume_.Enabled = true;
        TakeOverrides(profile);
    }

    public void RefreshAttacker(Scenode attackerObj)
    {
        (Attacker, animator_, ModelScale) = (attackerObj, attackerObj.GetComponentInChildren<Animator>(), attackerObj.Transform.LocalScale.X);
        if (attackerObj.GetComponent<Renderer>()?.SharedMaterials is not { Length: > 0 } worn || worn[0] is null)
            return;
        if (worn.Length > 1)
            OriMaterial = worn;
        else
            OriMaterial[0] = worn[0];
        if (OriMaterial[0]!.Has(ZShaderParam.MatCap))
            OriTexture = OriMaterial[0]!.GetTexture(ZShaderParam.MatCap) as Texture2D;
    }

    public void RefreshWeapon(Scenode? weapon, bool secondWeapon)
    {
        if (secondWeapon)
            SecondWeapon = weapon;
        else
            Weapon = weapon;
    }

    public void RefreshHair(Scenode? hair) => HairGo = hair;
    public void RefreshHairIdleClip(AnimationClip? clip) => hairIdleClip_ = clip;
    public void RefreshHead(Animator? head) => HeadAnimator = head;
    public void RefreshOtherModel(Scenode? otherModel) => OtherModel = otherModel;
    public void RefreshVehicleModel(Scenode? vehicleModel) => VehicleModel = vehicleModel;
    public void SetMagicActionSampleData(MagicActionSampleData? data) => ActionSampleData = data;
    public void RefreshBulletInfo(BulletRunTableBase row, PathItem? path) => BulletRunInfo = new(row, path);
    public void RefreshBulletShapeInfo(BulletShapeTableBase row) => BulletShapeInfo = new(row);

    /// <summary>Forgets the scene. What the attacker wore is kept, and the things that have setters of their own.</summary>
    public void Release()
    {
        Defenders.Clear();
        (Weapon, SecondWeapon, Attacker, HairGo, animator_, HeadAnimator) = (null, null, null, null, null, null);
        (camera_, shakeCamera_, freeLookCamera_, volume_) = (null, null, null, null);
        DropOverrides();
        (ActionSampleData, ModelScale, BulletRunInfo, BulletShapeInfo) = (null, 1, null, null);
    }

    static Transform? Find(string name) => Array.Find(VeltObject.FindAll<Transform>(), each => each.Scenode.Name == name);
}
