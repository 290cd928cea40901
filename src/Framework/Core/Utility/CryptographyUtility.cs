using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Kestrum.Utility;

public static class CryptographyUtility
{
    /// <summary>Of the text's UTF-8 bytes.</summary>
    public static string MD5(string text) => MD5(Encoding.UTF8.GetBytes(text));

    /// <summary>32 lower-case hexadecimal digits.</summary>
    [SuppressMessage("Security", "CA5351", Justification = "It names stored patches and files; it protects nothing.")]
    public static string MD5(byte[] bytes) => Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(bytes));
}
