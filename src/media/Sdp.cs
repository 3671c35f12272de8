using System.Text.RegularExpressions;

namespace Media;

/// <summary>What we read from and change in session descriptions.</summary>
public static partial class Sdp
{
    internal const int DefaultH264Payload = 102;

    /// <summary>The offer's number for H.264 as we encode it: constrained baseline, in fragmented packets.</summary>
    public static int H264Payload(string offer)
    {
        foreach (Match format in Formats().Matches(offer))
        {
            var parameters = format.Groups[2].Value;
            if (parameters.Contains("packetization-mode=1") && ConstrainedBaseline().IsMatch(parameters))
                return int.Parse(format.Groups[1].Value);
        }
        return DefaultH264Payload;
    }

    /// <summary>The user names of the ICE credentials: a change of them is a restart.</summary>
    internal static string IceUser(string sdp) => User().Match(sdp).Value;

    internal static string WithCredentials(string sdp, string user, string password) =>
        Password().Replace(User().Replace(sdp, "a=ice-ufrag:" + user), "a=ice-pwd:" + password);

    /// <summary>Bundled media share one path, yet some peers give each its own credentials, which GStreamer refuses: the first one's hold for all.</summary>
    internal static string WithOnePath(string sdp)
    {
        Match user = User().Match(sdp), password = Password().Match(sdp);
        return user.Success && password.Success && sdp.Contains("a=group:BUNDLE")
            ? Password().Replace(User().Replace(sdp, _ => user.Value), _ => password.Value)
            : sdp;
    }

    /// <summary>GStreamer leaves out the line that tells browsers which H.264 it is.</summary>
    internal static string WithH264Format(string sdp) => H264Map().Replace(sdp, map =>
    {
        var payload = map.Groups[1].Value;
        return sdp.Contains("a=fmtp:" + payload + " ") ? map.Value
            : $"{map.Value}\r\na=fmtp:{payload} packetization-mode=1;profile-level-id=42c01f;level-asymmetry-allowed=1";
    });

    /// <summary>The ids of the media, in order.</summary>
    internal static string[] Mids(string sdp) => [.. Mid().Matches(sdp).Select(match => match.Groups[1].Value)];

    [GeneratedRegex(@"a=fmtp:(\d+) ([^\r\n]+)")] private static partial Regex Formats();
    [GeneratedRegex("profile-level-id=42[ce]0", RegexOptions.IgnoreCase)] private static partial Regex ConstrainedBaseline();
    [GeneratedRegex(@"a=ice-ufrag:[^\r\n]+")] private static partial Regex User();
    [GeneratedRegex(@"a=ice-pwd:[^\r\n]+")] private static partial Regex Password();
    [GeneratedRegex(@"a=rtpmap:(\d+) H264/90000")] private static partial Regex H264Map();
    [GeneratedRegex(@"a=mid:([^\r\n]+)")] private static partial Regex Mid();
}
