/*
 * Reports no support and an identity attitude, whatever Enabled and UpdateInterval hold.
 */
namespace VeltEngine;

public sealed class Gyroscope
{
    public bool Supported => false;
    public bool Enabled { get; set; }
    public float UpdateInterval { get; set; }
    public Quaternion Attitude => Quaternion.Identity;
}
