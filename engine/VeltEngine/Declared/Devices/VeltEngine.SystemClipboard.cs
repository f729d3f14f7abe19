/*
 * Shares one process-wide string that any caller can read or overwrite.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public static class SystemClipboard { public static string Text { get; set; } = ""; }
