/*
 * Chooses whether a Player.AddDelegate callback belongs to Update or FixedUpdate.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public enum UpdateLoop { Update = 0, FixedUpdate = 1 }
