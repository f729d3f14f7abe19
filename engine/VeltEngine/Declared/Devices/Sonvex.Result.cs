/*
 * Reports the outcome of sound calls; zero is NoHandler, so a default value is not Success.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public enum Result { NoHandler = 0, Success = 1, Fail = 2, FileNotFound = 66 }
