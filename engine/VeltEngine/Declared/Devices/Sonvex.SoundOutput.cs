/*
 * Chooses between device output and silence for SoundEngine.Start.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public enum SoundOutput { Device, Silent }
