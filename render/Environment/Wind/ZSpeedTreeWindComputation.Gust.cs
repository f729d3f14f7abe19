/*
 * Lays random gusts over the steady strength of the wind. Advance calls Gust once a step, after
 * setting m_fElapsedTime and before renewing m_fStrength. Begin plans the times of one gust; Gust
 * follows them and leaves m_fGust for Advance to add.
 */
namespace Halvor.Rendering;

partial class ZSpeedTreeWindComputation
{
    const float GustsPerSecond = 0.3f;

    float m_fGust, m_fGustTarget, m_fGustAtStart, m_fGustStart, m_fGustRiseTarget, m_fGustFallStart, m_fGustFallTarget;

    /// <summary>Gusts rise, hold and fall; the next may come while one holds.</summary>
    void Gust(float time)
    {
        var mayBegin = time > m_fGustFallTarget || time > m_fGustRiseTarget && time < m_fGustFallStart;
        // The chance grows with the step: 0.02 s at a GustFrequency of 1 gives 0.006, and a step
        // of 0 s gives none.
        if (mayBegin && EngineRandom.Range(0f, 1f) < m_fElapsedTime * m_windManager.GustFrequency * GustsPerSecond)
            Begin(time);
        if (time < m_fGustRiseTarget)
            m_fGust = Mathf.LerpUnclamped(m_fGustAtStart, m_fGustTarget, Eased(Passed(time, m_fGustStart, m_fGustRiseTarget), 0));
        // Until a first gust is planned both times are 0 and the fall is skipped.
        if (time > m_fGustFallStart && m_fGustFallTarget > m_fGustFallStart)
            m_fGust = Mathf.LerpUnclamped(m_fGustTarget, 0, Eased(Passed(time, m_fGustFallStart, m_fGustFallTarget), 0.5f));
        m_fGust = Mathf.Clamp01(m_fGust);
    }

    void Begin(float time)
    {
        (m_fGustStart, m_fGustAtStart) = (time, m_fGust);
        // Leaves room below 1: at a strength of 0.9 a gust gets at most 0.1.
        m_fGustTarget = MathF.Min(EngineRandom.Range(m_windManager.GustAmountMin, m_windManager.GuatAmountMax), 1 - m_fStrength);
        var response = ResponseTo(m_fGustTarget, m_fStrength);
        m_fGustRiseTarget = time + (m_fGustTarget > m_fGust ? m_windManager.GustResponseScaleRise : m_windManager.GustResponseScaleFall) * EngineRandom.Range(response, 2 * response);
        m_fGustFallStart = m_fGustRiseTarget + EngineRandom.Range(m_windManager.GustDurationMin, m_windManager.GustDurationMax);
        m_fGustFallTarget = m_fGustFallStart + m_windManager.GustResponseScaleFall * EngineRandom.Range(2 * response, 3 * response);
    }
}
