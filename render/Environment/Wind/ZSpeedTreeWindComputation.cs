/*
 * Turns the told direction and strength of the wind into smooth motion and fills a table of shader
 * values from it. SetDirection and SetStrength only plan a change, timed from the last step.
 * Advance then carries direction, strength, gust and sway phases to the given time and refills the
 * table, which GetVectorParams hands out in fours. The order within Advance matters: At reads the
 * curves at m_fCombinedStrength, so that must be renewed before Sway and FillTable.
 */
using static Halvor.Rendering.EOscillationComponents;
using static Halvor.Rendering.EShaderValues;
using static Halvor.Rendering.EWindCurveData;

namespace Halvor.Rendering;

/// <summary>How trees stand in the wind at a moment: where it blows, how strong it is with its gusts, and how far all that sways has come.</summary>
public sealed partial class ZSpeedTreeWindComputation(ZWindManager m_windManager)
{
    /// <summary>
    /// Same is both the least difference that counts as a new target and the shortest span in
    /// seconds that Passed will divide by.
    /// </summary>
    const float LeastFrequency = 1.1920929e-7f, Same = 1e-5f;
    const float Twitch = 0.75f, TwitchPace = 0.3f, Turbulence = 0.3f;

    /// <summary>
    /// Phases are summed step by step, so a new frequency changes their pace without a jump. Table
    /// entries that FillTable does not write stay 0.
    /// </summary>
    readonly float[] m_afOscillationTimes = new float[(int)NUM_OSC_COMPONENTS], m_afShaderTable = new float[(int)NUM_SHADER_VALUES];
    /// <summary>
    /// A negative time means that no step was made yet; the first Advance then counts 0 s as
    /// elapsed.
    /// </summary>
    float m_fLastTime = -1, m_fElapsedTime;
    float m_fStrength, m_fStrengthTarget, m_fStrengthAtStart, m_fStrengthChangeStartTime, m_fStrengthChangeEndTime, m_fCombinedStrength;
    Vector3 m_afDirection, m_afDirectionTarget, m_afDirectionAtStart, m_afDirectionMidTarget;
    float m_fDirectionChangeStartTime, m_fDirectionChangeEndTime;

    /// <summary>Turns slowly, the farther the longer.</summary>
    public void SetDirection(Vector3 direction)
    {
        // The wind is told in every frame: what it turns to already must not begin again.
        if ((direction - m_afDirectionTarget).Length < Same)
            return;
        var response = m_windManager.ResponseDirection;
        (m_afDirectionTarget, m_afDirectionAtStart) = (direction, m_afDirection);
        // The turn passes through this direction at its middle, which keeps the two blends in
        // Advance shorter than one straight blend from start to target.
        m_afDirectionMidTarget = ((m_afDirectionAtStart + direction) * 0.5f).Normalized;
        m_fDirectionChangeStartTime = m_fLastTime;
        // The dot product sets the length: with a response of 14 s, a turn by a right angle takes
        // 10.5 s and a full reversal 14 s.
        m_fDirectionChangeEndTime = m_fLastTime + Mathf.LerpUnclamped(response * 0.5f, response, 1 - (Vector3.Dot(direction, m_afDirection) + 1) * 0.5f);
    }

    /// <param name="strength">from 0 to 1</param>
    public void SetStrength(float strength)
    {
        // Compared with the target, not with the present strength, so a change under way is not
        // restarted. Input that creeps is taken up once it has moved by Same in all.
        if (MathF.Abs(strength - m_fStrengthTarget) < Same)
            return;
        (m_fStrengthTarget, m_fStrengthAtStart, m_fStrengthChangeStartTime) = (strength, m_fStrength, m_fLastTime);
        // Before the first step m_fLastTime is -1, so a change of 7.7 s ends at 6.7. If the first
        // Advance comes later than that, the change counts as over at once.
        m_fStrengthChangeEndTime = m_fLastTime + ResponseTo(strength, m_fStrength);
    }

    /// <param name="time">seconds since the game began</param>
    public void Advance(float time)
    {
        m_fElapsedTime = m_fLastTime < 0 ? 0 : time - m_fLastTime;
        m_fLastTime = time;
        Gust(time);

        var turned = Eased(Passed(time, m_fDirectionChangeStartTime, m_fDirectionChangeEndTime), 0.5f);
        m_afDirection = (turned < 0.5f ? Vector3.LerpUnclamped(m_afDirectionAtStart, m_afDirectionMidTarget, turned * 2)
            : Vector3.LerpUnclamped(m_afDirectionMidTarget, m_afDirectionTarget, (turned - 0.5f) * 2)).Normalized;
        // The pure S-curve stops slightly short of its end: a change from 0 to 0.4 settles near
        // 0.399.
        m_fStrength = Mathf.LerpUnclamped(m_fStrengthAtStart, m_fStrengthTarget, Eased(Passed(time, m_fStrengthChangeStartTime, m_fStrengthChangeEndTime), 0));
        m_fCombinedStrength = Mathf.Clamp01(m_fStrength + m_fGust);

        Sway(OSC_GLOBAL, At(GLOBAL_FREQUENCY));
        Sway(OSC_BRANCH_1, At(BRANCH_FREQUENCY) * m_windManager.BranceSwayfreq);
        Sway(OSC_BRANCH_2, At(BRANCH_FREQUENCY) * m_windManager.BranceSwayfreq);
        Sway(OSC_LEAF_1_RIPPLE, At(LEAF_RIPPLE1_FREQUENCY));
        Sway(OSC_LEAF_2_RIPPLE, At(LEAF_RIPPLE1_FREQUENCY));
        Sway(OSC_LEAF_1_TUMBLE, At(LEAF_TUMBLE1_FREQUENCY));
        Sway(OSC_LEAF_2_TUMBLE, At(LEAF_TUMBLE1_FREQUENCY));
        Sway(OSC_LEAF_1_TWITCH, At(LEAF_TUMBLE1_TWITCH_FREQUENCY));
        Sway(OSC_LEAF_2_TWITCH, At(LEAF_TUMBLE1_TWITCH_FREQUENCY));
        FillTable();
    }

    /// <summary>Four values for the shaders, from one on.</summary>
    public Vector4 GetVectorParams(int first) => new(m_afShaderTable[first], m_afShaderTable[first + 1], m_afShaderTable[first + 2], m_afShaderTable[first + 3]);

    void FillTable()
    {
        Set(SH_WIND_DIR_X, m_afDirection.X, m_afDirection.Y, m_afDirection.Z, m_fCombinedStrength);
        Set(SH_GLOBAL_TIME, m_afOscillationTimes[(int)OSC_GLOBAL], At(GLOBAL_DISTANCE), 1, m_windManager.HeightExponent);
        Set(SH_BRANCH_1_TIME, m_afOscillationTimes[(int)OSC_BRANCH_1], At(BRANCH_DISTANCE), m_afOscillationTimes[(int)OSC_BRANCH_2], At(BRANCH_DISTANCE));
        Set(SH_BRANCH_1_TWITCH, Twitch, TwitchPace, Twitch, TwitchPace);
        // The bias shifts the anchor along the z axis only, and normalizing keeps its length at 1
        // whatever the bias.
        var anchor = (m_afDirection + new Vector3(0, 0, m_windManager.BranceSwaybias)).Normalized;
        Set(SH_WIND_ANCHOR_X, anchor.X, anchor.Y, anchor.Z, 0);
        Set(SH_GLOBAL_DIRECTION_ADHERENCE, At(GLOBAL_DIRECTION_ADHERENCE), At(GLOBAL_DIRECTION_ADHERENCE), At(GLOBAL_DIRECTION_ADHERENCE), 0);
        Set(SH_BRANCH_1_TURBULENCE, Turbulence, Turbulence, 0, 0);
        SetLeaves(SH_LEAF_1_RIPPLE_TIME, OSC_LEAF_1_RIPPLE);
        SetLeaves(SH_LEAF_2_RIPPLE_TIME, OSC_LEAF_2_RIPPLE);
    }

    /// <summary>Ripple, tumble and twitch follow each other, here and there.</summary>
    void SetLeaves(EShaderValues first, EOscillationComponents ripple)
    {
        var frequency = At(LEAF_TUMBLE1_FREQUENCY);
        // In still air the tumble frequency can be 0, and the guard avoids dividing by it. With a
        // sharpness of 0.05 and a frequency of 0.5 the result is 1.
        var sharpness = frequency < LeastFrequency ? 0 : m_windManager.LeafTumble1TwitchSharpness * 10 / frequency;
        Set(first, m_afOscillationTimes[(int)ripple], At(LEAF_RIPPLE1_DISTANCE), 1, 0);
        Set(first + 4, m_afOscillationTimes[(int)ripple + 1], At(LEAF_TUMBLE1_FLIP), At(LEAF_TUMBLE1_TWIST), At(LEAF_TUMBLE1_DIRECTION_ADHERENCE));
        Set(first + 8, At(LEAF_TUMBLE1_TWITCH_THROW), sharpness, m_afOscillationTimes[(int)ripple + 2], 0);
    }

    void Set(EShaderValues first, float a, float b, float c, float d) =>
        (m_afShaderTable[(int)first], m_afShaderTable[(int)first + 1], m_afShaderTable[(int)first + 2], m_afShaderTable[(int)first + 3]) = (a, b, c, d);

    void Sway(EOscillationComponents part, float frequency) => m_afOscillationTimes[(int)part] += m_fElapsedTime * frequency;

    /// <summary>A curve at the present strength.</summary>
    float At(EWindCurveData curve)
    {
        var (table, place) = (m_windManager.AnimatioCurveData, m_fCombinedStrength * ((int)EConstants.NUM_WIND_POINTS_IN_CURVE - 1));
        // Capped at the last but one point, so that before + 1 stays in the table. With ten
        // points, a strength of 0.5 gives place 4.5, halfway between points 4 and 5; a strength of
        // 1 gives place 9, read as point 8 plus a whole step.
        var before = Math.Min((int)place, (int)EConstants.NUM_WIND_POINTS_IN_CURVE - 2);
        return Mathf.LerpUnclamped(table[(int)curve, before], table[(int)curve, before + 1], place - before);
    }

    /// <summary>
    /// Half of ResponseStrength is the least time, even for a tiny change: with 14 s, going from
    /// 0.1 to 0.3 takes 8.4 s.
    /// </summary>
    float ResponseTo(float strength, float from) => Mathf.LerpUnclamped(m_windManager.ResponseStrength * 0.5f, m_windManager.ResponseStrength, MathF.Abs(strength - from));

    /// <summary>
    /// A span of about zero counts as finished, which avoids a division by zero and also covers the
    /// fields before a first change is planned.
    /// </summary>
    static float Passed(float time, float start, float end) => end - start < Same ? 1 : Mathf.Clamp01((time - start) / (end - start));

    /// <param name="linearness">0 begins and ends slowly, 1 not at all</param>
    static float Eased(float x, float linearness) => Mathf.LerpUnclamped(1 / (1 + MathF.Exp(6 - 12 * x)), x, linearness);
}
