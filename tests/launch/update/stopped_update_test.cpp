/*
 * Cuts a client short before its first change to the disk, then before its second, and so on, and
 * checks that the next start finds one whole version. stop_at_each_change gives each round a fresh
 * copy of a folder with version 2, runs work in a process of its own and then calls look on what
 * is left. The count starts where work calls end_before_change, so that call has to come after the
 * preparations, such as publishing. The last round runs uncut and is looked at as well.
 */
#include <gmock/gmock.h>

#include "core/app/launch_tools.h"
#include "failing_disk.h"
#include "launch/updating.h"

namespace lumora {
namespace {

namespace fs = std::filesystem;

contents resources(int version) {
    const std::string number = std::to_string(version);
    return {{"a.json", "a " + number}, {"b.png", "b " + number}, {"deep/c.txt", "c " + number}};
}

contents release(int version) {
    contents files = resources(version);
    files["src_update/m.lua"] = "m " + std::to_string(version);
    return files;
}

// Stops a client that has version 2 at each change that it makes to the disk, until it gets to its end.
struct stopped : testing::Test {
    temporary_folder package, with_version_2;

    void SetUp() override {
        the_test_authority();  // one for all processes
        write_package(package.path(), resources(1));
        ASSERT_TRUE(update_to(2, with_version_2.path()));
    }

    bool update_to(int version, const fs::path& own) const {
        return in_own_process([&] {
                   updating client(package.path(), own);
                   client.updates.publish(version, release(version));
                   return client.run() ? 1 : 0;
               }) == 1;
    }

    // What the next start finds, after each of the stops.
    void stop_at_each_change(const std::function<void(const fs::path& own, int change)>& work,
                             const std::function<void(const fs::path& own, int change)>& look) const {
        int change = 0;
        for (bool stops = true; stops;) {
            temporary_folder own;
            fs::copy(with_version_2.path(), own.path(), fs::copy_options::recursive);
            ++change;
            // Empty as long as the process was cut short; the first 0 ends the loop after one more
            // look.
            stops = !in_own_process([&] { return work(own.path(), change), 0; });
            SCOPED_TRACE("stopped before change " + std::to_string(change));
            look(own.path(), change);
            if (HasFatalFailure()) return;
        }
        // Guards against a count that misses the changes, with which the loop would end at once.
        EXPECT_GT(change, 5);
    }
};

TEST_F(stopped, an_update_leaves_the_old_version_or_the_new_one) {
    int old_ones = 0, new_ones = 0;
    stop_at_each_change(
        [&](const fs::path& own, int change) {
            updating client(package.path(), own);
            client.updates.publish(3, release(3));
            end_before_change(change);
            client.run();
        },
        [&](const fs::path& own, int change) {
            in_own_process([&] {  // the start that tidies up is stopped, too
                // Goes from 1 to 7 and round again: 6 gives 7, 7 gives 1. So the tidying is cut at
                // differing points for differing leftovers.
                end_before_change(change % 7 + 1);
                return started_files(package.path(), own), 0;
            });
            {
                const started_files next(package.path(), own);
                const int version = list_in_use(RequestFile::RES)->version;
                // release(3) gives only the names here; the contents must belong to the version
                // that the list in use tells.
                ASSERT_EQ(next.of(release(3)), release(version));
                ASSERT_EQ(list_in_use(RequestFile::SRC)->version, version);
                ++(version == 3 ? new_ones : old_ones);
            }
            ASSERT_TRUE(update_to(4, own));
        });
    // Both outcomes must occur, or the cuts would all lie on one side of the switch.
    EXPECT_GT(old_ones, 10);
    EXPECT_GT(new_ones, 5);
}

TEST_F(stopped, a_clearing_leaves_all_or_nothing) {
    stop_at_each_change(
        [&](const fs::path& own, int change) {
            const started_files client(package.path(), own);
            end_before_change(change);
            Launcher::clearCacheFile();
        },
        [&](const fs::path& own, int) {
            const started_files next(package.path(), own);
            const int version = list_in_use(RequestFile::RES)->version;
            // Only resources, since the package has no modules to go back to.
            ASSERT_EQ(next.of(resources(1)), resources(version));
        });
}

}  // namespace
}  // namespace lumora
