/*
 * Holds one form section; Data compares by array reference, not by content.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public record struct FormSection(string Name, byte[] Data, string? FileName = null, string? ContentType = null);
