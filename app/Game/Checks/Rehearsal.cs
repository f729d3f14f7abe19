using DAraz;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>
/// Drivers finish a program when something is first drawn with it, and the picture stands still until then. So what would do that in
/// the midst of play is shown once at each start, where the sign-in screen hides it. It ends when the player goes on.
/// </summary>
sealed class Rehearsal
{
    const string ListAddress = "svcwarmup/rehearsal", UsualStage = "svcwarmup/warmup_env_center", TalkStage = "svcwarmup/warmup_env_talk";
    const int SignInScene = 1, Pictures = 2;

    /// <summary>Metres before the camera.</summary>
    const float Distance = 20;

    /// <summary>Seconds for the screen between two programs, and after a key or the pointer.</summary>
    const float Pause = 0.02f, Rest = 0.5f;

    /// <summary>How far a stick is pushed by somebody. Those that nobody touches tremble.</summary>
    const float Pushed = 0.2f;

    const uint Whole = (uint)EModelRenderMask.All;

    /// <summary>What befalls bodies in a fight and when they come and go. Passes that follow how things move leave out who is half gone.</summary>
    static readonly Action<RenderCompBase>[] looks =
    [
        static _ => { },
        static body => body.SetDisappear(0.6f, Whole),
        static body => { body.SetDisappear(1, Whole); body.SetDissolution(0.4f, Whole); },
        static body => { body.SetDissolution(0, Whole); body.SetAbnormal((int)ElementType.Ice, Whole); },
    ];

    double next;
    Scenode? stage;

    /// <summary>A part of the stage. While a screen hides it nothing else is drawn either.</summary>
    Renderer scenery = null!;

    static bool IsHidden => SceneMgr.Instance.SceneId == SignInScene && !SceneSwitchController.Instance.IsRunning;

    public async VeltTask Run()
    {
        while (!IsHidden)
            await VeltTask.NextFrame();
        var list = await ZResLoader.Instance.LoadAssetAsync<RehearsalList>(ListAddress, ZCancelSource.NeverCancelToken);
        try
        {
            await Enter(UsualStage);
            foreach (var effect in list!.Effects)
                await Play(effect);
            foreach (var id in list.Bodies)
                await Show(id, list.Weapon, EModelCreator.ECS, looks);
            await Enter(TalkStage);
            foreach (var id in list.Speakers)
                await Show(id, list.Weapon, EModelCreator.Normal, looks.AsMemory(0, 1), ZLayerUtils.LAYER_UNREALSCENE);
            await Enter(UsualStage);
            foreach (var id in list.Figures)
                await Show(id, list.Weapon, EModelCreator.Normal, looks.AsMemory(0, 1));
            foreach (var id in list.Neighbours)
                await Show(id, "", EModelCreator.ECS, looks.AsMemory(0, 2));
            await Portray(list.Figures[0], list.Weapon);
        }
        finally
        {
            ProgramTurns.Left = null;
            ZResLoader.Instance.ReleaseInstance(ref stage);
            ZResLoader.Instance.ReleaseAsset(ref list);
        }
    }

    /// <summary>In place of the present one.</summary>
    async VeltTask Enter(string address)
    {
        ZResLoader.Instance.ReleaseInstance(ref stage);
        if (!IsHidden)
            return;
        stage = await ZResLoader.Instance.CreateInstanceAsync(address, ZCancelSource.NeverCancelToken);
        stage!.Transform.Position = default;
        scenery = stage.GetComponentInChildren<MeshRenderer>()!;
    }

    /// <summary>Again and again: an effect may be over before all of it could be drawn.</summary>
    async VeltTask Play(string effect)
    {
        if (!IsHidden)
            return;
        var template = await ZResLoader.Instance.LoadAssetAsync<Scenode>("effect/" + effect, ZCancelSource.NeverCancelToken);
        do
            ZEffectManager.Instance.AddScreenEffect(effect, 0, 0, Distance, 1);
        while (await HadToWait());
        ZResLoader.Instance.ReleaseAsset(ref template);
    }

    /// <summary>The picture of oneself on the screen, which a pass of its own draws. The camera doesn't see this body.</summary>
    async VeltTask Portray(int id, string weapon)
    {
        if (await Make(id, weapon, EModelCreator.Normal, ZLayerUtils.LAYER_INVISIBLE) is not { } model)
            return;
        bool hadToWait;
        do
        {
            hadToWait = false;
            var taking = ZModel2RT.Instance.ScreenshotForModel(model, RTRenderMode.Half, ZCancelSource.NeverCancelToken, false);
            while (taking.Status == VeltTaskStatus.Pending)
                hadToWait |= await Draw();
            await taking;
        }
        while (hadToWait && IsHidden);
        ZModel2RT.Instance.DelTempT2d(RTRenderMode.Half);
        ZModelManager.Instance.RecycleModel(model);
    }

    async VeltTask Show(int id, string weapon, EModelCreator kind, ReadOnlyMemory<Action<RenderCompBase>> looks, int? layer = null)
    {
        if (await Make(id, weapon, kind, layer) is not { } model)
            return;
        for (var i = 0; i < looks.Length && IsHidden; i++)
        {
            looks.Span[i](model.RenderComp!);
            await HadToWait();
        }
        ZModelManager.Instance.RecycleModel(model);
    }

    /// <summary>Null if it has no files, or once the player has gone on.</summary>
    async VeltTask<ZModel?> Make(int id, string weapon, EModelCreator kind, int? layer)
    {
        if (!IsHidden)
            return null;
        var making = ZModelManager.Instance.GenerateModelAsync(id, creatorType: kind, preCreateFunc: body =>
        {
            body.SetAttrGoPosition(Vector3.Forward * Distance);
            body.SetAttr(EAttrModelType.EModelCMountWeaponR, weapon);
            if (layer is { } own)
                body.SetAttrGoLayer(own);
        });
        while (making.Status == VeltTaskStatus.Pending)
            await Draw();
        return await making;
    }

    /// <summary>Draws until nothing new was needed for a few pictures. Whether anything was.</summary>
    async VeltTask<bool> HadToWait()
    {
        var any = false;
        for (var quiet = 0; quiet < Pictures && IsHidden; quiet++)
            if (await Draw())
                (any, quiet) = (true, -1);
        return any && IsHidden;
    }

    /// <summary>One picture, for which at most one program is made. Whether it needed any, or wasn't seen. Where the player has gone on, nothing has to wait.</summary>
    async VeltTask<bool> Draw()
    {
        var now = Time.RealtimeSinceStartupDouble;
        if (IsAnybodyThere())
            next = now + Rest;
        int? turns = !IsHidden ? null : now < next ? 0 : 1;
        (ProgramTurns.Left, ProgramTurns.Waiting) = (turns, 0);
        await VeltTask.NextFrame();
        var isMade = ProgramTurns.Left < turns;
        if (isMade)
            next = Time.RealtimeSinceStartupDouble + Pause;
        return isMade || ProgramTurns.Waiting > 0 || !scenery.IsVisible;
    }

    static bool IsAnybodyThere()
    {
        for (var i = 0; i < Input.Events.Count; i++)
            if (Input.Events[i] is not { Kind: InputKind.PadAxis, X: > -Pushed and < Pushed })
                return true;
        return false;
    }
}
