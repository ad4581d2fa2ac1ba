# Writes which build this is, for testers. It runs after each link of the game, and nothing else is built because of it.
execute_process(COMMAND git rev-parse --short=8 HEAD WORKING_DIRECTORY ${SOURCE} OUTPUT_VARIABLE commit
                OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
string(TIMESTAMP time "%m-%d-%Y %H:%M" UTC)
file(WRITE ${RECORD} "{ \"buildTime\": \"${time}\", \"commitId\": \"${commit}\", \"buildId\": \"\" }\n")
