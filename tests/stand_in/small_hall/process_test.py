"""The small hall as a process, with a shell for its client: process_test.py STAND_IN_HALL"""
import http.client
import json
import os
import re
import signal
import ssl
import subprocess
import sys
import tempfile
import unittest

HALL = sys.argv.pop(1)
PATIENCE = 60  # seconds
STAYS = "echo started $$; exec sleep 100"


class SmallHall(unittest.TestCase):
    def open(self, script, ignoring=None):
        """Returns once the client has said "started", with its process number."""

        def set_signals():
            for each in signal.SIGINT, signal.SIGTERM, signal.SIGHUP:
                signal.signal(each, signal.SIG_IGN if each == ignoring else signal.SIG_DFL)

        self.folder = self.enterContext(tempfile.TemporaryDirectory())
        self.hall = self.enterContext(subprocess.Popen(
            [HALL, "/bin/sh", "-c", script], env=os.environ | {"TMPDIR": self.folder}, text=True,
            stdin=subprocess.DEVNULL, stdout=subprocess.PIPE, stderr=subprocess.PIPE, preexec_fn=set_signals))
        self.addCleanup(self.hall.kill)
        return next(int(line.split("started")[1]) for line in self.hall.stdout if "started" in line)

    def end(self):
        """What was said on the error stream, which closes only when client and servers are gone too."""
        return self.hall.communicate(timeout=PATIENCE)[1]

    def test_answers_at_once_where_the_client_was_led(self):
        self.open(f'echo "$0 $*" >&2; {STAYS}')
        options = self.hall.stderr.readline()
        trust = ssl.create_default_context(cafile=re.search(r"--ca-file (\S+)", options)[1])
        entry = http.client.HTTPSConnection(re.search(r"IP_WEB_CONFIG=(\S+)", options)[1], context=trust)
        entry.request("GET", "/cc")
        web = json.load(entry.getresponse())["data"]["apiUrl"]
        entry.close()
        self.assertIn(f"CourseUrl={web}/pages/course", options)

    def test_passes_a_signal_on_and_tidies_up(self):
        for sent in signal.SIGINT, signal.SIGTERM, signal.SIGHUP:
            with self.subTest(sent.name):
                self.open(STAYS)
                self.hall.send_signal(sent)
                self.assertIn(sent.name, self.end())
                self.assertEqual(self.hall.returncode, 128 + sent)
                self.assertEqual(os.listdir(self.folder), [])

    def test_tidies_up_when_nobody_listens_any_more(self):
        self.open(STAYS)
        self.hall.stdout.close()
        self.hall.stderr.close()
        self.hall.send_signal(signal.SIGHUP)
        self.assertEqual(self.hall.wait(PATIENCE), 128 + signal.SIGHUP)
        self.assertEqual(os.listdir(self.folder), [])

    def test_outlasts_its_terminal_under_nohup(self):
        os.kill(self.open(STAYS, ignoring=signal.SIGHUP), signal.SIGHUP)
        self.hall.send_signal(signal.SIGHUP)
        self.hall.terminate()
        self.assertIn("SIGTERM", self.end())

    def test_names_what_killed_the_client(self):
        os.kill(self.open(STAYS), signal.SIGKILL)
        self.assertIn("SIGKILL", self.end())
        self.assertEqual(self.hall.returncode, 128 + signal.SIGKILL)

    def test_ends_with_the_code_of_the_client(self):
        self.open("echo started $$; exit 3")
        self.assertNotIn("SIG", self.end())
        self.assertEqual(self.hall.returncode, 3)

    def test_leaves_no_orphan_when_it_is_killed(self):
        self.open(STAYS)
        self.hall.kill()
        self.end()

    def test_keeps_its_listeners_to_itself(self):
        self.open("echo started $$; ls -l /proc/$$/fd >&2")
        held = self.end()
        self.assertIn("pipe:", held)
        self.assertNotIn("socket:", held)


unittest.main()
