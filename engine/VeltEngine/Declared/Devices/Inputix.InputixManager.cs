/*
 * Carries the configuration asset as a behaviour; Config is null until assigned.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class InputixManager : VeltBehaviour { public DataAsset? Config; }
