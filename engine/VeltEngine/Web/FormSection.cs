/*
 * One form field, which WebForm.From sends as a file once FileName is set.
 */
namespace VeltEngine;

public record struct FormSection(string Name, byte[] Data, string? FileName = null, string? ContentType = null);
