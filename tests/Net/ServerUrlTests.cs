/*
 * Checks that ServerUrl escapes each inserted value, so that slashes, question marks or hashes in
 * it cannot alter the address.
 */
using QMNet;

namespace Tests.Net;

public class ServerUrlTests
{
    [Fact]
    public void Inserted_values_cannot_leave_their_place()
    {
        using var project = new TestProject();
        var (id, storage, count) = ("a/../b?c=d&e#ж", "forest/town 1", -2);
        using var game = new SignedInGame("host:80");
        Assert.Equal("http://host:80/users/a%2F..%2Fb%3Fc%3Dd%26e%23%D0%B6/state?n=-2", ServerUrl.Http($"users/{id}/state?n={count}"));
        Assert.Equal("storages/forest/town%201/region:en", ServerUrl.Route($"storages/{storage:path}/{"region:en"}"));
        // A finished route goes in with "ready" as it stands; otherwise %2F would become %252F.
        Assert.Equal("ws://host:80/x/forest%2Ftown%201?a=1", ServerUrl.Socket($"x/{ServerUrl.Route($"{storage}?a=1"):ready}"));
    }
}
