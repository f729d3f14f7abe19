/*
 * Measures drawing speed with a small state machine that Update moves on by at most one state a
 * frame. Load fetches two pairs of mesh and material and hands them to Begin, which makes the
 * target and starts the warm-up; before that, Update only keeps the clock. The ramp settles
 * executionCountPerFrame_, and the counted frames add it to executeCount_ until their time is up.
 * TestScore is ready once CalculateComplete is true.
 */
using ZResource;

namespace Orvex.Utility.Quality;

/// <summary>Finds how many meshes the device draws, one by one, in two seconds: first more in each frame until frames grow slow, then so many again and again.</summary>
public sealed class PerformanceTest : VeltBehaviour
{
    const int INCREASE_COUNT = 1000, WarmupDraws = 20, SlowFrames = 5, Side = 512;
    const double SlowFrame = 0.1, TimedSeconds = 2, LongestRamp = 10;

    static readonly string[] meshes = ["lands/world/props/oak/oak_lod0", "lands/world/props/house_tall/house_tall_lod0"], materials = ["lands/solid", "lands/leaf"];

    readonly (Mesh? Mesh, Material? Material)[] tests = new (Mesh?, Material?)[2];
    EPerformanceTestState state_;
    /// <summary>
    /// warmupFrameCount_ serves twice: it counts the 3 warm-up frames down, then is set to
    /// SlowFrames to count the slow frames of the ramp.
    /// </summary>
    int warmupFrameCount_ = 3, executionCountPerFrame_ = INCREASE_COUNT, executeCount_;
    double lastTime_, executeTime_, rampTime_;
    RenderTexture? target;

    public bool CalculateComplete => state_ == EPerformanceTestState.EFinish;
    /// <summary>In thousands of meshes.</summary>
    public int TestScore { get; private set; }

    /// <summary>Tests begin after it.</summary>
    public async VeltTask Load()
    {
        for (var i = 0; i < tests.Length; i++)
            tests[i] = (await ZResLoader.Instance.LoadAssetAsync<Mesh>(meshes[i], ZCancelSource.NeverCancelToken), await ZResLoader.Instance.LoadAssetAsync<Material>(materials[i], ZCancelSource.NeverCancelToken));
        Begin(tests);
    }

    internal void Begin(ReadOnlySpan<(Mesh?, Material?)> drawn)
    {
        drawn.CopyTo(tests);
        target = RenderTexture.GetTemporary(new() { Width = Side, Height = Side, DepthBits = 24, Format = GraphicsFormat.R8G8B8A8_UNorm });
        var clear = CommandList.Get();
        clear.SetRenderTarget(target);
        clear.Clear(ClearFlag.All, default);
        Graphics.Execute(clear);
        CommandList.Return(clear);
        Application.TargetFrameRate = -1;
        state_ = EPerformanceTestState.EWarmup;
    }

    protected override void Update()
    {
        var now = Time.RealtimeSinceStartupDouble;
        // The length of the frame before, so it tells what the last Draw cost, not the next one.
        // lastTime_ starts at 0, but the warm-up ignores this value.
        var passed = now - lastTime_;
        lastTime_ = now;
        switch (state_)
        {
            case EPerformanceTestState.EWarmup:
                Draw(WarmupDraws);
                if (--warmupFrameCount_ == 0)
                    (state_, warmupFrameCount_) = (EPerformanceTestState.EStep1, SlowFrames);
                break;
            // A fast frame adds 1000 meshes; a slow one keeps the number and uses up one of five
            // chances, which need not follow one another.
            case EPerformanceTestState.EStep1:
                // Where no frame ever grows slow, the most that was tried has to do.
                if ((rampTime_ += passed) > LongestRamp)
                    state_ = EPerformanceTestState.EStep2;
                else if (passed <= SlowFrame)
                    executionCountPerFrame_ += INCREASE_COUNT;
                else if (--warmupFrameCount_ == 0)
                    state_ = EPerformanceTestState.EStep2;
                Draw(executionCountPerFrame_);
                break;
            case EPerformanceTestState.EStep2:
                // The time passed still belongs to the ramp's last draw here, so it is left out of
                // executeTime_.
                state_ = EPerformanceTestState.EStep3;
                Count();
                break;
            case EPerformanceTestState.EStep3:
                // With 30,000 meshes in frames of 0.25 s, eight frames are counted before 2 s are
                // reached: 240,000 meshes give a score of 240.
                if ((executeTime_ += passed) < TimedSeconds)
                    Count();
                else
                    (TestScore, state_) = (executeCount_ / 1000, EPerformanceTestState.EFinish);
                break;
        }
    }

    protected override void OnDestroy()
    {
        if (target is not null)
            RenderTexture.ReleaseTemporary(target);
    }

    void Count()
    {
        executeCount_ += executionCountPerFrame_;
        Draw(executionCountPerFrame_);
    }

    void Draw(int count)
    {
        RenderTexture.Active = target;
        // Half of count goes to each pair; a pair without mesh or material is skipped, and its
        // half is not drawn with the other.
        for (var test = 0; test < tests.Length; test++)
            if (tests[test] is ({ } mesh, { } material) && material.SetPass(0))
                for (var i = 0; i < count / tests.Length; i++)
                    Graphics.DrawMeshNow(mesh, test == 0 ? new(i, i, i) : new(-i, -i, i), Quaternion.Euler(0, test == 0 ? i : -i, 0));
        RenderTexture.Active = null;
    }

    enum EPerformanceTestState
    {
        ENone,
        EWarmup,
        EStep1,
        EStep2,
        EStep3,
        EFinish,
    }
}
