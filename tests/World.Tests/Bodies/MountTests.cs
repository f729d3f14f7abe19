using System.Reflection;
using DAraz.Pool.Collections;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Tiderun;
using VeltEngine;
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
        Assert.False(mounts.HasBoneTransform("Wear_J", EMountPointType.EOffHand));
        Assert.False(mounts.TryBindTransform("Wear_J", ref binder, EMountPointType.EBody));
        Assert.False(mounts.TryBindTransform("Blade_J", ref binder, EMountPointType.EMainHand));
        Assert.True(mounts.HasBoneTransform("Wear_J", EMountPointType.EMainHand));
        Assert.True(mounts.TryBindTransform("Wear_J", ref binder, EMountPointType.EMainHand));

        var before = binder.Position;
        model.SetAttrGoPosition(new(3, 0, 0));
        stage.Step();
        Assert.InRange(binder.Position.X - before.X, 2.5f, 3.5f);

        // Another weapon comes, and the hand has moved on before that.
        model.SetAttr(EModelCMountWeaponR, "");
        stage.Until(() => !mounts.HasBoneTransform("Wear_J", EMountPointType.EMainHand));
        Assert.InRange(binder.Position.X - before.X, 2.5f, 3.5f);
        model.SetAttrGoPosition(new(6, 0, 0));
        model.SetAttr(EModelCMountWeaponR, "tmplets/glasses");
        stage.Until(() => mounts.HasBoneTransform("Wear_J", EMountPointType.EMainHand));
        Assert.InRange(binder.Position.X - before.X, 5.5f, 6.5f);

        mounts.RemoveBindTransform("Wear_J", ref binder, EMountPointType.EMainHand);
        Assert.True(binder.IsNotBound);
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
        var weapon = (ZModel)typeof(WeaponModelComp).GetField("main", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(weapons)!;
        stage.Until(() => weapon.Loaded);
        Assert.Equal([0.5f, 0.25f, 0.5f, 1], new[] { Fade(0.5f, EModelAlphaSourceType.EDefault), Fade(0.5f, EModelAlphaSourceType.EDisappear), Fade(1, EModelAlphaSourceType.EDefault), Fade(1, EModelAlphaSourceType.EDisappear) });

        float Fade(float alpha, EModelAlphaSourceType source)
        {
            ZModelHelper.SetAlpha(model, EModelRenderMask.All, alpha, source, false);
            return weapon.RenderComp!.GetDisappearPower((uint)EModelRenderMask.All);
        }
    });

    [Fact]
    public void Fish_keep_their_size_and_others_hear_of_them() => BodyStage.Run(stage =>
    {
        var changes = new List<(EAttrModelType, bool)>();
        using var subscription = GlobalBroker.GetSubscriber<MountChangeEvent>().Subscribe(change => changes.Add((change.MountType, change.IsLoad)));
        var model = stage.Add(Woman);
        model.SetModelFishingFishScale(1);
        Hold(EModelCMountFishingFish, "tmplets/hat");
        var size = Fish().LossyScale.X;
        model.SetAttrGoScale(2);
        stage.Step();
        stage.Step();
        Assert.Equal(size, Fish().LossyScale.X, 3);

        // The next one is there when the last one goes.
        Hold(EModelCMountFishingFish, "tmplets/glasses");
        Hold(EModelCMountFishingFish, "");
        Assert.Equal([(EModelCMountFishingFish, true), (EModelCMountFishingFish, false), (EModelCMountFishingFish, true), (EModelCMountFishingFish, false)], changes);

        Transform Fish() => ((ZModelScenode)model.MountComp!.GetModelScenode(EModelCMountFishingFish)!).UGo!.Transform;

        void Hold(EAttrModelType type, string thing)
        {
            model.SetAttr(type, thing);
            for (var i = 0; i < 20; i++)
                stage.Step();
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
        Assert.Null(Back(Orvex.EModelLod.ELod2));
        Assert.Equal("glasses", Back(Orvex.EModelLod.ELod0));

        string? Back(Orvex.EModelLod lod)
        {
            model.MountComp!.SwitchLod(lod);
            for (var i = 0; i < 30; i++)
                stage.Step();
            return (model.MountComp!.GetModelScenode(EModelCMountBack) as ZModelScenode)?.ZTransCollect!.ShareMeshName;
        }
    });
}
