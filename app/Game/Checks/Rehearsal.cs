using DAraz;
using Orvex.ZEffect;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>
/// Drivers finish a program when something is first drawn with it, and the picture stands still until then. So what would do that in
/// the midst of play is shown once at each start, where the sign-in screen hides it. It ends when the player goes on.
/// </summary>
sealed class Rehearsal
{
    const string ListAddress = "svcwarmup/rehearsal", StageAddress = "svcwarmup/warmup_env_center";
    const int SignInScene = 1, Pictures = 4;

    /// <summary>Metres before the camera.</summary>
    const float Distance = 20;

    /// <summary>Seconds for the screen between two programs, and after a key or the pointer.</summary>
    const float Pause = 0.1f, Rest = 0.5f;

    const uint Whole = (uint)EModelRenderMask.All;

    /// <summary>What befalls bodies in a fight and when they come and go.</summary>
    static readonly Action<RenderCompBase>[] looks =
    [
        static _ => { },
        static body => body.SetDisappear(0.5f, Whole),
        static body => { body.SetDisappear(1, Whole); body.SetDissolution(0.5f, Whole); },
        static body => { body.SetDissolution(0, Whole); body.SetAbnormal((int)ElementType.Ice, Whole); },
    ];

    double next;

    static bool IsHidden => SceneMgr.Instance.SceneId == SignInScene && !SceneSwitchController.Instance.IsRunning;

    public async VeltTask Run()
    {
        // Where frames wait for what loads nobody minds one that waits for the driver.
        if (GraphicsDevice.Kind == GraphicsKind.Null || EngineHost.WaitsForLoads)
            return;
        while (!IsHidden)
            await VeltTask.NextFrame();
        var list = await ZResLoader.Instance.LoadAssetAsync<RehearsalList>(ListAddress, ZCancelSource.NeverCancelToken);
        var stage = await ZResLoader.Instance.CreateInstanceAsync(StageAddress, ZCancelSource.NeverCancelToken);
        try
        {
            foreach (var effect in list!.Effects)
                await Play(effect);
            foreach (var id in list.Bodies)
                await Show(id, list.Weapon, EModelCreator.ECS, looks);
            foreach (var id in list.Figures)
                await Show(id, list.Weapon, EModelCreator.Normal, looks.AsMemory(0, 1));
            foreach (var id in list.Neighbours)
                await Show(id, "", EModelCreator.ECS, looks.AsMemory(0, 2));
        }
        finally
        {
            ProgramTurns.Left = null;
            ZResLoader.Instance.ReleaseInstance(ref stage);
            ZResLoader.Instance.ReleaseAsset(ref list);
        }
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

    async VeltTask Show(int id, string weapon, EModelCreator kind, ReadOnlyMemory<Action<RenderCompBase>> looks)
    {
        if (!IsHidden)
            return;
        var making = ZModelManager.Instance.GenerateModelAsync(id, creatorType: kind, preCreateFunc: body =>
        {
            body.SetAttrGoPosition(Vector3.Forward * Distance);
            body.SetAttr(EAttrModelType.EModelCMountWeaponR, weapon);
        });
        while (making.Status == VeltTaskStatus.Pending)
            await Draw();
        if (await making is not { } model)
            return;
        for (var i = 0; i < looks.Length && IsHidden; i++)
        {
            looks.Span[i](model.RenderComp!);
            await HadToWait();
        }
        ZModelManager.Instance.RecycleModel(model);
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

    /// <summary>One picture, for which at most one program is made. Whether it needed any. Where the player has gone on, nothing has to wait.</summary>
    async VeltTask<bool> Draw()
    {
        var now = Time.RealtimeSinceStartupDouble;
        if (Input.Events.Count > 0)
            next = now + Rest;
        int? turns = !IsHidden ? null : now < next ? 0 : 1;
        (ProgramTurns.Left, ProgramTurns.Waiting) = (turns, 0);
        await VeltTask.NextFrame();
        var isMade = ProgramTurns.Left < turns;
        if (isMade)
            next = Time.RealtimeSinceStartupDouble + Pause;
        return isMade || ProgramTurns.Waiting > 0;
    }
}
