using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Light from all sides as nine coefficients for each of red, green and blue.</summary>
public struct SphericalHarmonics
{
    const int Coefficients = 9;

    [InlineArray(Coefficients * 3)]
    struct Values { float first; }

    Values values;

    public float this[int channel, int coefficient]
    {
        readonly get => values[channel * Coefficients + coefficient];
        set => values[channel * Coefficients + coefficient] = value;
    }
}
