using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A pixel: four bytes, not premultiplied.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255);
