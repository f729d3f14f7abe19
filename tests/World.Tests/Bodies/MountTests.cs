/*
 * Checks what hangs on a model's mount points: weapons, a fish, things on the back. Most tests set
 * a mount attribute, let the stage step until MountComp has the scenode, and then look at bones,
 * rendering masks, transparency, scale or animation. Others watch what happens when the level of
 * detail changes or one thing takes the place of another. Some need table rows, which are written
 * and loaded before the model that uses them is made.
 */
using System.Reflection;
using DAraz.Pool.Collections;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Tiderun;
using VeltEngine;
using VeltEngine.Entities;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>What hangs on bodies.</summary>
public class MountTests
{
    const int Woman = 2;

    [Fact]
    public void Bones_of_a_weapon_can_be_followed() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman, prepare: model => model.SetAttr(EModelCMountWeaponR, "tmplets/glasses"));
        var mounts = model.MountComp!;
        var binder = new BoneTransformBinder();
        // The glasses are in the main hand, so the off hand has no such bone, the body refuses the
        // binding, and a bone that the glasses lack is refused too. The same binder can still be
        // bound after these failures.
        Assert.False(mounts.HasBoneTransform("Wear_J", EMountPointType.EOffHand));
        Assert.False(mounts.TryBindTransform("Wear_J", ref binder, EMountPointType.EBody));
        Assert.False(mounts.TryBindTransform("Blade_J", ref binder, EMountPointType.EMainHand));
        Assert.True(mounts.HasBoneTransform("Wear_J", EMountPointType.EMainHand));
        Assert.True(mounts.TryBindTransform("Wear_J", ref binder, EMountPointType.EMainHand));

        var before = binder.Position;
        model.SetAttrGoPosition(new(3, 0, 0));
        stage.Step();
        // The model moves by 3; half a unit to either side leaves room for the movement of the
        // hand itself.
        Assert.InRange(binder.Position.X - before.X, 2.5f, 3.5f);

        // Another weapon comes, and the hand has moved on before that.
        model.SetAttr(EModelCMountWeaponR, "");
        stage.Until(() => !mounts.HasBoneTransform("Wear_J", EMountPointType.EMainHand));
        // The bone is gone, but the binder keeps giving the last position and does not fall back
        // to the origin.
        Assert.InRange(binder.Position.X - before.X, 2.5f, 3.5f);
        model.SetAttrGoPosition(new(6, 0, 0));
        model.SetAttr(EModelCMountWeaponR, "tmplets/glasses");
        stage.Until(() => mounts.HasBoneTransform("Wear_J", EMountPointType.EMainHand));
        // Nobody has bound again: the binder finds the bone of the new weapon by itself and
        // follows it to where the model is now, 6 from the start.
        Assert.InRange(binder.Position.X - before.X, 5.5f, 6.5f);

        mounts.RemoveBindTransform("Wear_J", ref binder, EMountPointType.EMainHand);
        Assert.True(binder.IsNotBound);
    });

    /// <summary>Or pictures that are made from several frames would look for it where the land was.</summary>
    [Fact]
    public void A_sword_that_is_put_on_tells_where_it_was() => BodyStage.Run(stage =>
    {
        // Bit 0 and bit 31 of the rendering layer mask; the comparison is exact, so no other bit
        // may be set.
        const uint shownAndMoving = 1 | 1u << 31;
        using var entities = EntityWorld.CreateDefault("GameWorld");
        // The manager needs the entity world before a model is created with EModelCreator.ECS. At
        // the end the order is reversed: the model is recycled, then the manager is shut down, and
        // the world is disposed last.
        ECSModelResourceManager.Init(entities);
        var (scene, crowd) = (stage.Add(Woman), ZModelManager.Instance.GenerateModel(Woman, creatorType: EModelCreator.ECS)!);
        stage.Until(() => crowd.Loaded);
        // The same sword goes to a model made of scenodes and to one made of entities, whose masks
        // are kept in different places and read in different ways below.
        foreach (var model in (ReadOnlySpan<ZModel>)[scene, crowd])
            model.SetAttr(EModelCMountWeaponR, "tmplets/sword");
        stage.Until(() => Sword(scene) != null && Sword(crowd) != null);
        stage.Step();
        Assert.Equal(shownAndMoving, ((ZModelScenode)Sword(scene)!).GetRender()!.RenderingLayerMask);
        Assert.Equal(shownAndMoving, ECSModelResourceManager.Find(((ECSZModelScenode)Sword(crowd)!).ECSUid)!.Filter.RenderingLayerMask);
        ZModelManager.Instance.RecycleModel(crowd);
        ECSModelResourceManager.UnInit();

        static ZModelScenodeBase? Sword(ZModel model) => model.MountComp!.GetModelScenode(EModelCMountWeaponR);
    });

    [Fact]
    public void Weapons_of_another_skin_are_seen_as_much_as_who_holds_them() => BodyStage.Run(stage =>
    {
        const int sword = 31;
        new TableFiles().Add("WeaponSkinTable", $$"""[{ "Id": 1, "ProfessionId": 1, "WeaponModelId": [{{sword}}] }]""");
        ZAllTable.InitTable<int, WeaponSkinTableBase>();
        var model = stage.Add(Woman, prepare: model =>
        {
            model.IsUnrealModel = true;
            model.SetAttr(EModelDisplayWeaponSkinId, 1);
        });
        var weapons = model.GetZModelComp<WeaponModelComp>()!;
        // The weapon model is held in a private field and fetched by its name, so renaming the
        // field breaks this test when it runs and not when it compiles.
        var weapon = (ZModel)typeof(WeaponModelComp).GetField("main", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(weapons)!;
        stage.Until(() => weapon.Loaded);
        // The four calls run in this order and build on one another, because each source keeps its
        // own alpha and the weapon shows the product. 0.5 * 1 is 0.5, then 0.5 * 0.5 is 0.25, then
        // 1 * 0.5 is 0.5, and 1 * 1 is 1.
        Assert.Equal([0.5f, 0.25f, 0.5f, 1], new[] { Fade(0.5f, EModelAlphaSourceType.EDefault), Fade(0.5f, EModelAlphaSourceType.EDisappear), Fade(1, EModelAlphaSourceType.EDefault), Fade(1, EModelAlphaSourceType.EDisappear) });
        // So near that the camera looks through him.
        model.SetAttr(ECameraAlpha, 0.5f);
        stage.Step();
        // The camera's alpha comes in as an attribute and reaches the weapon after one step; both
        // other sources are back at 1, so it shows unchanged.
        Assert.Equal(0.5f, weapon.RenderComp!.GetDisappearPower((uint)EModelRenderMask.All));

        float Fade(float alpha, EModelAlphaSourceType source)
        {
            ZModelHelper.SetAlpha(model, EModelRenderMask.All, alpha, source, false);
            return weapon.RenderComp!.GetDisappearPower((uint)EModelRenderMask.All);
        }
    });

    [Fact]
    public void A_weapon_that_is_a_model_of_its_own_moves() => BodyStage.Run(stage =>
    {
        const string clip = "characters/fox/run";
        new TableFiles().Add("ModelTable", """[{ "ModelID": 77, "ModelType": 5, "ModelTmpletID": 5, "ModelScale": 1, "GoType": 2, "GoData": [1, 0.2] }]""");
        ZAllTable.InitTable<int, ModelTableBase>();
        var weapon = stage.Add(77, prepare: model => model.SetAttrAnimBase(AnimBaseData.Rent(clip, -1, 0)));
        // The clip was requested in prepare, so it has to be kept until the animation component is
        // there to play it.
        stage.Until(() => weapon.AnimComp?.ControllerState.baseClipName == clip);
    });

    [Fact]
    public void What_a_weapon_does_goes_on_when_it_is_seen_from_afar() => BodyStage.Run(stage =>
    {
        const int gardener = 7;
        const string idle = "characters/skeleton/attack_1", blow = "characters/skeleton/attack_2";
        new TableFiles().Add("ModelNpcTable", $$"""[{ "ModelTmpletID": 1, "Sex": 2, "Skeleton": "tmplets/ch_villager", "AnimTemplate": "characters/human_moves", "WeaponR": "tmplets/sword", "WeaponIdleAnim": "{{idle}}" }]""");
        ZAllTable.InitTable<int, ModelNpcTableBase>();
        var model = stage.Add(gardener);
        // Waits for the weapon as well as for its idle clip, so that the blow replaces a settled
        // state and is not itself overwritten by the end of the load.
        stage.Until(() => Clip() == idle && model.MountComp!.GetModelScenode(EModelCMountWeaponR) != null);
        model.SetAttr(EModelAnimWeaponState, AnimWeaponData.Rent(blow, true, 0, 0, false));
        // A change of level must not start the weapon's idle clip again; thirty steps later the
        // blow is still the current clip.
        model.MountComp!.SwitchLod(Orvex.EModelLod.ELod2);
        for (var i = 0; i < 30; i++)
            stage.Step();
        Assert.Equal(blow, Clip());

        string? Clip() => model.GetAttr<AnimWeaponData>(EModelAnimWeaponState)?.MainWeaponData?.clipName;
    });

    [Fact]
    public void Fish_keep_their_size_and_others_hear_of_them() => BodyStage.Run(stage =>
    {
        var changes = new List<(EAttrModelType, bool)>();
        // Subscribed before the model exists, so no event is missed. The broker is global, so the
        // using has to end the subscription with the test.
        using var subscription = GlobalBroker.GetSubscriber<MountChangeEvent>().Subscribe(change => changes.Add((change.MountType, change.IsLoad)));
        var model = stage.Add(Woman);
        model.SetModelFishingFishScale(1);
        // The last argument is the number of events heard since the start of the test, not the
        // number this call adds.
        Hold(EModelCMountFishingFish, "tmplets/hat", 1);
        var size = Fish().LossyScale.X;
        // The model doubles in size, and the fish has to make up for it: its size in the world
        // stays equal to three decimals.
        model.SetAttrGoScale(2);
        stage.Step();
        stage.Step();
        Assert.Equal(size, Fish().LossyScale.X, 3);

        // The next one is there when the last one goes.
        Hold(EModelCMountFishingFish, "tmplets/glasses", 3);
        Hold(EModelCMountFishingFish, "", 4);
        // Replacing the hat brings two events, first its removal and then the arrival of the
        // glasses, which is why the count goes from 1 to 3; taking the glasses off adds the
        // fourth.
        Assert.Equal([(EModelCMountFishingFish, true), (EModelCMountFishingFish, false), (EModelCMountFishingFish, true), (EModelCMountFishingFish, false)], changes);

        Transform Fish() => ((ZModelScenode)model.MountComp!.GetModelScenode(EModelCMountFishingFish)!).UGo!.Transform;

        void Hold(EAttrModelType type, string thing, int heard)
        {
            model.SetAttr(type, thing);
            stage.Until(() => changes.Count >= heard);
        }
    });

    /// <summary>From afar nobody sees that something new is worn on the back, but what was seen does not vanish.</summary>
    [Fact]
    public void What_hangs_on_a_back_stays_there_from_afar() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Woman);
        model.SetAttr(EModelCMountBack, "tmplets/hat");
        Assert.Equal("hat", Back(Orvex.EModelLod.ELod0));
        Assert.Equal("hat", Back(Orvex.EModelLod.ELod2));
        model.SetAttr(EModelCMountBack, "tmplets/glasses");
        // The glasses were set while the model was seen from afar: they are not loaded, and the
        // hat they replace is gone, so the back is empty.
        Assert.Null(Back(Orvex.EModelLod.ELod2));
        // Coming near again fetches what was left out, without the attribute being set a second
        // time.
        Assert.Equal("glasses", Back(Orvex.EModelLod.ELod0));

        string? Back(Orvex.EModelLod lod)
        {
            model.MountComp!.SwitchLod(lod);
            // Gives a load that the change of level may have started time to finish, so that null
            // means the thing stays away and is not just late.
            for (var i = 0; i < 30; i++)
                stage.Step();
            return (model.MountComp!.GetModelScenode(EModelCMountBack) as ZModelScenode)?.ZTransCollect!.ShareMeshName;
        }
    });
}
