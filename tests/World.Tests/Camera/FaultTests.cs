/*
 * Checks that the camera survives bad input: formulas that cannot be worked out, states it does
 * not know, a followed point that is not a number and a lens of zeros. Each test breaks one thing
 * in a fresh CameraYard, lets frames run, and then looks at the state, the eye or the camera.
 * Where the number of complaints matters, LoggedErrors.During collects what is logged meanwhile.
 */
using Data.Tests;
using Orvex.ZGame;
using World.Tests.Physics;
using static Orvex.ZGame.CameraDefine;
using static Orvex.ZGame.ECalculatorOperator;

namespace World.Tests.Cameras;

[Collection(nameof(Yard))]
public class FaultTests
{
    /// <summary>
    /// This reads as "1 +" and lacks the second operand, so it cannot be worked out.
    /// </summary>
    static readonly List<CalculatorItem> broken = [new() { Value = 1 }, new() { Operator = Add }];

    public static TheoryData<string> Places => ["condition", "end", "value", "setting", "switch"];

    [Theory]
    [MemberData(nameof(Places))]
    public void A_broken_formula_is_told_of_once_and_the_camera_goes_on(string place)
    {
        using var yard = new CameraYard();
        yard.Go(0.2f, 30);
        var state = CameraYard.Machine.Current;
        var template = CameraYard.Camera.GetTemporaryConfigById(ECameraState.Default, LOGIC_INNER_ROT_SET_ID)!;
        // The template must still be running at the end of the two seconds below, or the formula
        // would not be met again after the state is re-entered.
        template.duration = 100;
        // With the data part emptied, the formula placed below is the one under test; the "value"
        // case fills the part again with just that.
        template.DataConfigBaseTemplate = null;
        switch (place)
        {
            case "condition": template.Condition = broken; break;
            case "end": template.StopCondition = broken; break;
            case "value": template.DataConfigBaseTemplate = new Data_P_ZG_CameraMovementDataField_Config { TrackOffsetY = new() { IsUse = true, CalculatorExpression = broken } }; break;
            case "setting": template.ControlConfigBaseTemplate = new Control_C_CamrigFreeLook_Config { m_SplineCurvature = new() { IsUse = true, CalculatorExpression = broken } }; break;
            default: template.ControlConfigBaseTemplate = new Control_C_CamrigFreeLook_Config { m_CommonLens = new() { IsUse = true, CalculatorExpression = broken } }; break;
        }
        var errors = LoggedErrors.During(() =>
        {
            CameraYard.Camera.ExecuteLogicInnerTemplateById(LOGIC_INNER_ROT_SET_ID);
            // The followed point moves 5 metres a second along Z, so the range checked at the end
            // tells a camera that goes on from one that stands still.
            yard.Follow = time => new(0, Yard.Ground + 1.3f, 5 * time);
            yard.Go(1, 30);
            // Leaving for Void and coming back enters Default a second time, and the fault must
            // not be logged again for it.
            CameraYard.Camera.ForceToTransit(ECameraState.Void);
            CameraYard.Camera.ForceToTransit(ECameraState.Default);
            yard.Go(1, 30);
        });
        // Assert.Single hands back the one message, which must name the template by its id.
        Assert.Contains(LOGIC_INNER_ROT_SET_ID.ToString(), Assert.Single(errors));
        Assert.Equal(state, CameraYard.Machine.Current);
        Assert.InRange(CameraYard.Eye.Position.Z, 5, 8);
    }

    [Theory]
    [InlineData(16)]
    [InlineData(-7)]
    public void An_unknown_state_is_refused(int state)
    {
        using var yard = new CameraYard();
        var errors = LoggedErrors.During(() =>
        {
            // Nine refused calls in three rounds, with frames between them, may leave one message
            // in all.
            for (var i = 0; i < 3; i++)
            {
                CameraYard.Camera.CameraInvoke(state, true);
                CameraYard.Camera.CameraInvoke(state, true, isForce: true);
                CameraYard.Camera.ForceToTransit((ECameraState)state);
                yard.Go(0.1f, 30);
            }
        });
        Assert.Single(errors);
        Assert.Equal(ECameraState.Default, CameraYard.Camera.CurrentState);
    }

    [Fact]
    public void A_camera_is_there_until_it_ends()
    {
        // The second round shows that a new camera can start after an earlier one has ended.
        for (var i = 0; i < 2; i++)
        {
            using (new CameraYard())
                Assert.True(CameraManager.IsInitialized);
            Assert.False(CameraManager.IsInitialized);
        }
    }

    [Fact]
    public void A_lost_picture_comes_back()
    {
        using var yard = new CameraYard();
        yard.Go(0.5f, 30);
        var place = CameraYard.Eye.Position;
        // Until time 1 the followed point is not a number; afterwards it is a plain point at head
        // height again, so the eye can return to its old place.
        yard.Follow = time => time < 1 ? new(float.NaN, 0, 0) : new(0, Yard.Ground + 1.3f, 0);
        LoggedErrors.During(() =>
        {
            yard.Go(0.6f, 30);
            // What heathError returns goes straight into heathFix, between the bad stretch and the
            // run that must bring the picture back.
            CameraYard.Machine.heathFix(CameraYard.Machine.heathError());
            yard.Go(0.6f, 30);
        });
        Assert.True(Vector3.Distance(place, CameraYard.Eye.Position) < 0.1f, $"{CameraYard.Eye.Position}, not {place}");
    }

    [Fact]
    public void What_is_no_picture_is_refused_by_the_camera()
    {
        using var yard = new CameraYard();
        (CameraYard.Machine.CmFreeLook!.m_Lens.FieldOfView, CameraYard.Machine.CmFreeLook.m_Lens.NearClipPlane) = (0, 0);
        yard.Go(0.2f, 30);
        // The rig's lens was set to zero for both values, yet the main camera must keep them
        // positive.
        Assert.True(CameraYard.Camera.MainCamera is { FieldOfView: > 0, Near: > 0 });
    }
}
