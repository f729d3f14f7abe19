/*
 * Identifies a device by value; two identifiers are equal only when all five components match.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public record struct ControllerIdentifier(int Id, ControllerKind Kind, Guid HardwareType, string Hardware, Guid Instance);
